/*
 * Shows the introduction as four pages side by side, with dots below and a button that leaves it
 * at any page. The scroll position is the source of truth: swipes, clicks on a page and presses on
 * a dot all move the ScrollView, and its scroll events then set `page`, which lights the matching
 * dot. Leaving marks the app as used and goes to the start screen.
 */
import { useRef, useState } from "react";
import { Image, type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, View } from "react-native";
import { useDispatch } from "react-redux";
import { Button } from "~/components/Button";
import { SSafeAreaView } from "~/components/containers";
import { AppImages } from "~/components/images/appImages";
import { StatusBarVYN } from "~/components/StatusBarVYN";
import { createStyles, MARGIN } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { AroundTouchable, Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";
import { reducedMotion } from "~/platform/reducedMotion";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { setFirstUsingAppAction } from "~/store/config/actions";

/**
 * Each key is the stem of two texts: `onboarding1` leads to `onboarding.onboarding1Title` and
 * `onboarding.onboarding1Description`. `as const` keeps the keys literal, so that the composed
 * translation keys can be type-checked.
 */
const pages = [
  { key: "onboarding1", picture: AppImages.onboarding.first },
  { key: "onboarding2", picture: AppImages.onboarding.second },
  { key: "onboarding3", picture: AppImages.onboarding.third },
  { key: "onboarding4", picture: AppImages.onboarding.fourth },
] as const;

export function OnboardingScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const dispatch = useDispatch();
  const [page, setPage] = useState(0);
  const pager = useRef<ScrollView>(null);

  // Rounds to the nearest page, so the dot changes halfway through a swipe. At a width of 400, an
  // offset of 590 gives 1.475 and stays on page 1, while 610 gives 1.525 and becomes page 2,
  // counting from 0.
  const scrolled = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    setPage(Math.round(nativeEvent.contentOffset.x / OS.Width));

  // Only scrolls and leaves `page` to `scrolled`, so the dots cannot disagree with what is seen.
  // At a width of 400, index 2 goes to offset 800. Users who want less motion get a jump instead
  // of a slide.
  const turnTo = (index: number) =>
    pager.current?.scrollTo({ x: index * OS.Width, animated: !reducedMotion.isWanted() });

  // The flag is stored before leaving, so the introduction is already marked as seen when the
  // start screen comes up. Resetting, rather than navigating, leaves no introduction to go back
  // to.
  const start = () => {
    dispatch(setFirstUsingAppAction());
    NavigationService.reset(Screen_Name.Start);
  };

  return (
    <SSafeAreaView edges={["top", "bottom"]}>
      <StatusBarVYN />
      <ScrollView
        ref={pager}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={32}
        onScroll={scrolled}
      >
        {pages.map(({ key, picture }, index) => (
          // A mouse cannot swipe: a click turns the page.
          <AroundTouchable key={key} fade={1} onPress={() => turnTo(index + 1)} style={styles.page}>
            <Image source={picture} style={styles.picture} resizeMode="contain" />
            <TextVYN heading="h4" semiBold textAlign="center" role="heading">
              {t(`onboarding.${key}Title`)}
            </TextVYN>
            <TextVYN sub textAlign="center" marginTop={12}>
              {t(`onboarding.${key}Description`)}
            </TextVYN>
          </AroundTouchable>
        ))}
      </ScrollView>
      <View role="tablist" style={styles.dots}>
        {pages.map(({ key }, index) => (
          <Touchable
            key={key}
            role="tab"
            aria-selected={index === page}
            aria-label={t(`onboarding.${key}Title`)}
            onPress={() => turnTo(index)}
            style={styles.touch}
          >
            <View
              style={[
                styles.dot,
                index === page && styles.dotActive,
                { backgroundColor: index === page ? colors.primary : colors.gray3 },
              ]}
            />
          </Touchable>
        ))}
      </View>
      <View style={styles.footer}>
        <Button transparent block onClick={start}>
          {t("onboarding.getStart")}
        </Button>
      </View>
    </SSafeAreaView>
  );
}

/**
 * A page must be exactly `OS.Width` wide, as `scrolled` and `turnTo` both reckon with that width;
 * side margins belong inside it, as padding. `dotActive` overrides only the width, stretching the
 * dot from 8 to 24, and so has to come after `dot` in the style array.
 */
const styles = createStyles({
  page: { flexGrow: 1, width: OS.Width, alignItems: "center", justifyContent: "center", paddingHorizontal: 32 },
  picture: { width: 300, height: 300, marginBottom: 32, flexShrink: 1 },
  dots: { flexDirection: "row", justifyContent: "center", marginBottom: 8 },
  touch: { paddingHorizontal: 4, paddingVertical: 12 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  dotActive: { width: 24 },
  footer: { paddingHorizontal: MARGIN },
});
