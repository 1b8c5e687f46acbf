import type { ReactNode } from "react";
import { NoFlexContainer } from "~/components/containers";
import { Page } from "~/components/Page";
import { SearchInputProps } from "~/components/SearchInput";
import { COLUMN, MARGIN } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useTranslation } from "~/i18n";

type PickerPageProps = { title: string; label: string; onSearch: (text: string) => void; children: ReactNode };

/** A screen to choose an asset on: what it is for, a search field, and the list. */
export function PickerPage({ title, label, onSearch, children }: PickerPageProps) {
  const { t } = useTranslation();
  return (
    <Page fills title={title}>
      <NoFlexContainer {...COLUMN} alignItems="stretch" paddingHorizontal={MARGIN} paddingTop={8} gap={16}>
        <SearchInputProps placeholder={t("searchTokenScreen.placeHolderText")} onChangeText={onSearch} />
        <TextVYN typo="body" semiBold sub paddingBottom={4}>
          {label}
        </TextVYN>
      </NoFlexContainer>
      {children}
    </Page>
  );
}
