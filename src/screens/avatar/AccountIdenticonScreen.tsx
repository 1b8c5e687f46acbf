import { useRef } from "react";
import { LayoutAnimation, type LayoutAnimationConfig, View } from "react-native";
import { useSelector } from "react-redux";
import { CommonHeader } from "~/components/CommonHeader";
import { FlexContainer, SSafeAreaView } from "~/components/containers";
import { EmptyState } from "~/components/EmptyState";
import { AppIcon } from "~/components/icons/AppIcon";
import { List, type ListRef } from "~/components/List";
import { SearchInputProps } from "~/components/SearchInput";
import { COLUMN, createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useAvatar } from "~/data/avatars/useAvatar";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";
import { languageSelector } from "~/store/config/selectors";
import { AvatarPicture } from "./AvatarPicture";
import { type AvatarLine, useAvatarPicker } from "./useAvatarPicker";

const pictureSize = (Math.min(OS.Width, COLUMN.maxWidth) - 96) / 10;
const { easeInEaseOut } = LayoutAnimation.Presets;
const fadeIn: LayoutAnimationConfig = {
  duration: 300,
  create: { type: "easeInEaseOut", property: "opacity" },
  update: { type: "easeInEaseOut" },
};

/** Sets one of the app's own pictures as the main wallet's avatar. */
export default function AccountIdenticonScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const { lines, query, chosen, search, fold, showMore, choose } = useAvatarPicker();
  const inUse = useAvatar(chosen);
  // Vietnamese writes each syllable apart and would have every one of them begin with a capital.
  const titleCase = useSelector(languageSelector) === "en" ? "capitalize" : undefined;
  const list = useRef<ListRef<AvatarLine>>(null);

  const animate = (how: LayoutAnimationConfig) => {
    list.current?.prepareForLayoutAnimationRender();
    LayoutAnimation.configureNext(how);
  };

  const draw = (line: AvatarLine) => {
    const { kind, title } = line;
    if (kind === "pictures")
      return (
        <View style={styles.pictures}>
          {line.entries.map(({ key, data, name }) => (
            <Touchable
              key={key}
              role="radio"
              aria-label={name.replaceAll("_", " ")}
              aria-checked={key === chosen}
              onPress={() => choose(key)}
              style={styles.picture}
            >
              <AvatarPicture source={data} size={pictureSize} chosen={key === chosen} />
            </Touchable>
          ))}
        </View>
      );
    if (kind === "more")
      return (
        <Touchable
          onPress={() => {
            animate(fadeIn);
            showMore(title);
          }}
          style={styles.more}
        >
          <TextVYN accented underline>
            {t(`accountIdenticonScreen.${line.isLong ? "less" : "seeMore"}`)}
          </TextVYN>
        </Touchable>
      );
    return (
      <Touchable
        aria-expanded={line.isOpen}
        onPress={() => {
          animate(easeInEaseOut);
          fold(title);
        }}
        style={styles.heading}
      >
        <TextVYN typo="title" medium textTransform={titleCase}>
          {t(`accountIdenticonScreen.${title}`)}
        </TextVYN>
        <AppIcon name={line.isOpen ? "arrow_drop_down-round" : "arrow_drop_up-round"} size={24} color={colors.text} />
      </Touchable>
    );
  };

  return (
    <FlexContainer>
      <CommonHeader title={t("preferenceScreen.accountIdenticon")} />
      <SSafeAreaView marginBottom={0}>
        <View style={COLUMN}>
          <View style={styles.search}>
            <SearchInputProps
              placeholder={t("accountIdenticonScreen.placeholder")}
              value={query}
              onChangeText={search}
            />
          </View>
          {chosen && (
            <View style={[styles.inUse, { backgroundColor: colors.setting_item_color }]}>
              <TextVYN typo="title" medium textTransform={titleCase}>
                {t("accountIdenticonScreen.inUse")}
              </TextVYN>
              <AvatarPicture source={inUse} size={48} chosen />
            </View>
          )}
        </View>
        <List
          ref={list}
          data={lines}
          keyExtractor={(line) => `${line.title} ${line.kind === "pictures" ? line.entries[0]?.key : line.kind}`}
          getItemType={({ kind }) => kind}
          keyboardShouldPersistTaps="handled"
          renderItem={({ item }) => draw(item)}
          extraData={chosen}
          ListEmptyComponent={<EmptyState>{t("accountIdenticonScreen.notFound")}</EmptyState>}
          contentContainerStyle={styles.list}
        />
      </SSafeAreaView>
    </FlexContainer>
  );
}

const styles = createStyles({
  search: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 12 },
  inUse: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    marginHorizontal: 16,
    marginBottom: 4,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 16,
  },
  list: { paddingBottom: 24 },
  heading: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    minHeight: 48,
    paddingHorizontal: 16,
  },
  pictures: { flexDirection: "row", paddingHorizontal: 12 },
  picture: { width: "12.5%", alignItems: "center", paddingVertical: 8 },
  more: { alignItems: "center", minHeight: 44, justifyContent: "center" },
});
