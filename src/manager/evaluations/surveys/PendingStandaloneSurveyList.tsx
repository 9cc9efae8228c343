import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { isEmptyDate } from '../../../core/dates/isEmptyDate';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_ICON_HEIGHT, EMPTY_VIEW_ICON_WIDTH } from '../../../core/theme/CommonStyles';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { EvaluationType } from '../../../models/evaluationKinds';
import { ExploreModulesDataHelper } from '../../../modules/lists/ExploreModulesDataHelper';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { SURVEY_SORT_KEYS } from '../../../ui/filters/sortKeys';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../../ui/lists/List';
import { PlaceholderWidget } from '../../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { useLoad } from '../../../ui/lists/useLoad';
import { useRefreshEvents } from '../../../ui/lists/useRefreshEvents';
import { useReloadOnFocus } from '../../../ui/lists/useReloadOnFocus';
import { PeopleEvaluationHelper } from '../../PeopleEvaluationHelper';
import { type PendingSurvey, PendingSurveyItem } from './PendingSurveyItem';
import { SurveySort } from './SurveySort';

export interface PendingStandaloneSurveyListProps {
  /** The surveys to show. Without any, the list loads them itself. */
  standaloneSurveys?: PendingSurvey[];
  /** True in the pop-up on the home screen. */
  isFromModal?: boolean;
  navigation: Navigation;
  /** Called before a survey opens. */
  onPressTakeSurvey?: () => void;
  onCloseSurvey?: () => void;
  /** Only on the tabs of the survey screen: its name says which kind of survey to list. */
  route?: { name: string };
}

async function loadSurveys(evaluationType: number): Promise<PendingSurvey[]> {
  const { response } = await ExploreModulesDataHelper.retrieveMyPendingEvaluations();
  const surveys = response.filter((one) => one.evaluationType === evaluationType);
  if (surveys.length === 0) fireRefreshEvents('tookAllSurveys');
  PeopleEvaluationHelper.sortSurveyByDueDate(surveys);
  return surveys;
}

const keyOf = ({ evaluationId, evaluationRunId }: PendingSurvey) => `${evaluationId}/${evaluationRunId}`;

export const NoSurveys = ({ tint }: { tint?: string }) => (
  <AppEmptyDataView
    isSVG
    icon={SvgAssets.standaloneSurvey}
    width={EMPTY_VIEW_ICON_WIDTH}
    height={EMPTY_VIEW_ICON_HEIGHT}
    tintColor={tint}
    text={fillTerms(CurrentLanguage.Language.peopleEvaluation.noCompletedSurvey)}
  />
);

/** Leaves the survey screen when no survey is left, but not before the last survey's page has closed. */
function LeaveWhenFocused({ navigation }: { navigation: Navigation }) {
  useFocusEffect(useCallback(() => navigation.goBack(), [navigation]));
  return null;
}

export function PendingStandaloneSurveyList(props: PendingStandaloneSurveyListProps) {
  const { standaloneSurveys = [], isFromModal = false, navigation, route } = props;
  const [sortKey, setSortKey] = useState<string>();
  const [given, setGiven] = useState(() => {
    const surveys = [...standaloneSurveys];
    PeopleEvaluationHelper.sortSurveyByDueDate(surveys);
    return surveys;
  });
  const isModuleSurvey = route?.name === RouteNames.PENDING_MODULE_SURVEY_LIST;
  const type = isModuleSurvey ? EvaluationType.MODULE_FEEDBACK : EvaluationType.GENERAL_FEEDBACK;
  const load = useLoad({
    key: ['pendingSurveys', type],
    load: () => loadSurveys(type),
    isEnabled: given.length === 0,
  });

  useRefreshEvents(['peopleEvaluation:refresh'], () => {
    setGiven([]);
    return load.refresh();
  });
  // A survey that somebody has begun and left has to be shown as under way.
  useReloadOnFocus(load.refresh);

  const open = (survey: PendingSurvey) => {
    const { evaluationId, evaluationRunId, evaluationCategory, evaluationName } = survey;
    props.onPressTakeSurvey?.();
    navigateToScreen(navigation, RouteNames.PEOPLE_EVALUATION_WEB_VIEW, {
      evaluationId,
      evaluationRunId,
      evaluationCategory,
      evaluationName,
      showHeader: true,
      headerTitle: evaluationName,
      postMessageType: 'survey-learner-response',
      onClose: props.onCloseSurvey,
    });
  };

  const draw = (survey: PendingSurvey) => (
    <PendingSurveyItem
      key={keyOf(survey)}
      survey={survey}
      isFromModal={isFromModal}
      onPress={() => open(survey)}
    />
  );

  const renderSurveys = (surveys: PendingSurvey[]) => {
    if (isFromModal) return <ScrollView>{surveys.map(draw)}</ScrollView>;
    const { A_TO_Z, DUE_DATE } = SURVEY_SORT_KEYS;
    const hasDates = surveys.some((one) => !isEmptyDate(one.evaluationEndDate));
    const options = PeopleEvaluationHelper.sortOptions(true).filter(
      ({ key }) => key !== DUE_DATE || hasDates,
    );
    const order = sortKey ?? (hasDates ? DUE_DATE : A_TO_Z);
    // Until somebody picks an order, surveys with due dates stay as they were loaded: the latest first.
    const sorted =
      !sortKey && hasDates ? surveys : PeopleEvaluationHelper.sortSurveys(order, [...surveys], true);
    return (
      <>
        <List
          // With a new key, the list starts at the top again after sorting.
          key={sortKey}
          items={sorted}
          keyExtractor={keyOf}
          renderItem={({ item }) => draw(item)}
          refresh={load.refresh}
          isRefreshing={load.isRefreshing}
        />
        {surveys.length > 1 && <SurveySort options={options} sortKey={order} onSelect={setSortKey} />}
      </>
    );
  };

  if (given.length > 0) return <View style={styles.list}>{renderSurveys(given)}</View>;
  return (
    <View style={styles.list}>
      <DataFetchAndDisplayPattern
        {...load}
        refresh={undefined}
        showFetchingMessage={() => (
          <PlaceholderWidget
            widgetKey={PlaceholderWidgetKeys.PENDING_SURVEYS}
            numberOfItems={8}
            horizontal={false}
          />
        )}
        showEmptyData={() => (
          <>
            <NoSurveys tint={CurrentTheme.Theme.ACCENTCOLOR} />
            {route && <LeaveWhenFocused navigation={navigation} />}
          </>
        )}
        showData={() => renderSurveys(load.data!)}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  list: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
