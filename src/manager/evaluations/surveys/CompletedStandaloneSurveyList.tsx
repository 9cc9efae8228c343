import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { dateText } from '../../../models/dateText';
import { EvaluationType } from '../../../models/evaluationKinds';
import { readDate } from '../../../models/readDate';
import { ExploreModulesDataHelper } from '../../../modules/lists/ExploreModulesDataHelper';
import { AppText, TextType } from '../../../ui/AppText';
import { SURVEY_SORT_KEYS } from '../../../ui/filters/sortKeys';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../../ui/lists/List';
import { PlaceholderWidget } from '../../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { isSamePage, usePagedList } from '../../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../../ui/lists/useRefreshEvents';
import { LazySVGView } from '../../../ui/pictures/LazySVGView';
import { useLatest } from '../../../ui/useLatest';
import { PeopleEvaluationHelper } from '../../PeopleEvaluationHelper';
import { NoSurveys } from './PendingStandaloneSurveyList';
import { SurveySort } from './SurveySort';

const PAGE_LIMIT = 10;

interface CompletedSurvey {
  evaluationName: string;
  completedOn: string;
  evaluationType: number;
}

const keyOf = ({ evaluationName, completedOn }: CompletedSurvey) => `${evaluationName}/${completedOn}`;

/** Goes on until a page has surveys to show: some pages only have module surveys, which don't belong here. */
async function loadPage({ cursor = 0 }: { cursor?: number }) {
  let before: CompletedSurvey[] | undefined;
  for (let offset = cursor; ; offset += PAGE_LIMIT) {
    const records = await ExploreModulesDataHelper.retrieveCompletedStandaloneSurveys({
      pageLimit: PAGE_LIMIT,
      offset,
    });
    const items: CompletedSurvey[] = records.filter(
      ({ evaluationType }) => evaluationType === EvaluationType.GENERAL_FEEDBACK,
    );
    const hasMore = records.length >= PAGE_LIMIT && !isSamePage(records, before);
    before = records;
    if (items.length > 0 || !hasMore) return { items, hasMore, cursor: offset + PAGE_LIMIT };
  }
}

const sort = (surveys: CompletedSurvey[], key: string) =>
  PeopleEvaluationHelper.sortSurveys(key, [...surveys], false);

const CompletedSurveyItem = ({ evaluationName, completedOn }: CompletedSurvey) => (
  <View style={styles.row}>
    <View style={styles.stripe} />
    <LazySVGView
      source={SvgAssets.surveyStatus}
      width={24}
      height={24}
      fill={CurrentTheme.Theme.SURVEY_COMPLETED}
      containerStyle={styles.icon}
    />
    <View style={styles.content}>
      <AppText type={TextType.SEMIBOLD} numberOfLines={1} style={styles.name}>
        {evaluationName}
      </AppText>
      {readDate(completedOn) && (
        <AppText type={TextType.XSNORMAL} numberOfLines={1} style={styles.date}>
          {fillTerms(CurrentLanguage.Language.peopleEvaluation.submitted, {
            date: dateText(completedOn, 'DD, MMM YYYY'),
          })}
        </AppText>
      )}
    </View>
  </View>
);

export function CompletedStandaloneSurveyList() {
  const [sortKey, setSortKey] = useState<string>(SURVEY_SORT_KEYS.A_TO_Z);
  const newestKey = useLatest(sortKey);
  const list = usePagedList<CompletedSurvey>({
    key: ['completedSurveys'],
    // Sort only the new page: people would miss surveys that appear among the rows above.
    loadPage: async (request) => {
      const page = await loadPage(request);
      return { ...page, items: sort(page.items, newestKey.current) };
    },
  });
  const selectSort = (key: string) => {
    setSortKey(key);
    list.setItems((surveys) => sort(surveys, key));
  };
  useRefreshEvents(['completedStandaloneSurvey:refresh'], list.refreshInPlace);
  return (
    <View style={styles.list}>
      <DataFetchAndDisplayPattern
        {...list}
        showFetchingMessage={() => (
          <PlaceholderWidget
            widgetKey={PlaceholderWidgetKeys.PENDING_SURVEYS}
            numberOfItems={8}
            horizontal={false}
          />
        )}
        showEmptyData={() => <NoSurveys />}
        showData={() => (
          <>
            <List
              // With a new key, the list starts at the top again after sorting.
              key={sortKey}
              {...list}
              areRowsReused
              onEndReachedThreshold={0.7}
              keyExtractor={keyOf}
              renderItem={({ item }) => <CompletedSurveyItem {...item} />}
            />
            {list.items.length > 1 && (
              <SurveySort
                options={PeopleEvaluationHelper.sortOptions(false)}
                sortKey={sortKey}
                onSelect={selectSort}
              />
            )}
          </>
        )}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  list: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 75,
    marginVertical: 5,
    marginHorizontal: 12,
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.SILVER,
    backgroundColor: Theme.WHITE,
  },
  stripe: { alignSelf: 'stretch', width: 4, backgroundColor: Theme.STANDALONE_SURVEY_COLOR },
  icon: { marginHorizontal: 12 },
  content: { flex: 1, gap: 6, paddingEnd: 12 },
  name: { color: Theme.TEXTCOLORFIVE },
  date: { alignSelf: 'flex-end', color: Theme.GREY14 },
});
