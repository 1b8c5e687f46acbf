import { useRef, useState } from "react";
import { Image, type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, View } from "react-native";
import { useDispatch } from "react-redux";
import { Button } from "~/components/Button";
import { SSafeAreaView } from "~/components/containers";
import { AppImages } from "~/components/images/appImages";
import { StatusBarVYN } from "~/components/StatusBarVYN";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { setFirstUsingAppAction } from "~/store/config/actions";

const pages = [
  { key: "onboarding1", picture: AppImages.onboarding.first },
  { key: "onboarding2", picture: AppImages.onboarding.second },
  { key: "onboarding3", picture: AppImages.onboarding.third },
  { key: "onboarding4", picture: AppImages.onboarding.fourth },
];

export function OnboardingScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const dispatch = useDispatch();
  const [page, setPage] = useState(0);
  const pager = useRef<ScrollView>(null);

  const scrolled = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    setPage(Math.round(nativeEvent.contentOffset.x / OS.Width));

  const start = () => {
    dispatch(setFirstUsingAppAction());
    NavigationService.reset(Screen_Name.Start);
  };

  return (
    <SSafeAreaView>
      <StatusBarVYN />
      <ScrollView
        ref={pager}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={32}
        onScroll={scrolled}
      >
        {pages.map(({ key, picture }) => (
          <View key={key} style={[styles.page, { width: OS.Width }]}>
            <Image source={picture} style={styles.picture} resizeMode="contain" />
            <TextVYN heading="h5" semiBold textAlign="center">
              {t(`onboarding.${key}Title`)}
            </TextVYN>
            <TextVYN sub textAlign="center" marginTop={8}>
              {t(`onboarding.${key}Description`)}
            </TextVYN>
          </View>
        ))}
      </ScrollView>
      <View style={styles.dots}>
        {pages.map(({ key }, index) => (
          <View
            key={key}
            style={[
              styles.dot,
              index === page && styles.dotActive,
              { backgroundColor: index === page ? colors.primary : colors.gray3 },
            ]}
          />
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

const styles = createStyles({
  page: { alignItems: "center", justifyContent: "center", paddingHorizontal: 32 },
  picture: { width: 280, height: 280, marginBottom: 32 },
  dots: { flexDirection: "row", justifyContent: "center", marginBottom: 16 },
  dot: { width: 8, height: 8, borderRadius: 4, marginHorizontal: 4 },
  dotActive: { width: 24 },
  footer: { paddingHorizontal: 24, paddingBottom: 16 },
});
