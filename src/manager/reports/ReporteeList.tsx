import { type ReactElement, useCallback } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { dismissInForms } from '../../platform/keyboard';
import { AppText, TextType } from '../../ui/AppText';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import type { usePagedList } from '../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { raisedCard } from '../../ui/raisedCard';

interface PersonHeadingProps {
  name: string;
  userName?: string | null;
}

/** Picture and names of the person that a card is about. */
export const PersonHeading = ({ name, userName }: PersonHeadingProps) => (
  <>
    <UserProfileImage name={name} size={40} textType={TextType.SBOLD} />
    <AppText type={TextType.SEMIBOLD} numberOfLines={2} ellipsizeMode="head" style={styles.name}>
      {name}{' '}
      {userName ? (
        <AppText type={TextType.SNORMAL} style={styles.userName}>
          {`(${userName})`}
        </AppText>
      ) : null}
    </AppText>
  </>
);

interface ReporteeListProps<Person> {
  list: ReturnType<typeof usePagedList<Person>>;
  keyExtractor: (person: Person) => string;
  /** Has to stay the same function, or every card re-renders with each new page. */
  renderCard: (person: Person) => ReactElement;
}

const Separator = () => <View style={styles.separator} />;

/** People as cards, page by page. */
export function ReporteeList<Person>({ list, keyExtractor, renderCard }: ReporteeListProps<Person>) {
  useRefreshEvents(['refreshOutdated'], list.refreshInPlace);
  const draw = useCallback(
    ({ item }: { item: Person }) => <View style={styles.card}>{renderCard(item)}</View>,
    [renderCard],
  );
  return (
    <DataFetchAndDisplayPattern
      {...list}
      refresh={undefined}
      showEmptyData={() => (
        <AppEmptyDataView
          isSVG
          icon={SvgAssets.usersEmptyVIEW}
          width={60}
          height={60}
          textType={TextType.NORMAL}
          text={CurrentLanguage.Language.chat.emptyView.noUsersFoundText}
          ctrStyle={styles.nobody}
        />
      )}
      showData={() => (
        <List
          areRowsReused
          {...list}
          refresh={undefined}
          keyExtractor={keyExtractor}
          onEndReachedThreshold={0.7}
          showsVerticalScrollIndicator={false}
          keyboardDismissMode={dismissInForms}
          ItemSeparatorComponent={Separator}
          contentContainerStyle={styles.rows}
          renderItem={draw}
        />
      )}
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  nobody: { backgroundColor: Theme.WHITE },
  name: { flex: 1, color: Theme.TEXTCOLOR },
  userName: { color: Theme.TEXTCOLORTWO },
  rows: { padding: 16 },
  separator: { height: 14 },
  card: { ...raisedCard, gap: 10, padding: 12 },
});
