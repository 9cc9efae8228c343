import { View } from 'react-native';
import { useAppEvent } from '../../../core/events/useAppEvent';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { EvaluationType } from '../../../models/evaluationKinds';
import { ExploreModulesDataHelper } from '../../../modules/lists/ExploreModulesDataHelper';
import { SkillAssessmentStatus } from '../../../skills/SkillAssessmentStatus';
import { AppText, TextType } from '../../../ui/AppText';
import { LoadingMask } from '../../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../../ui/lists/List';
import { useLoad } from '../../../ui/lists/useLoad';
import { useReloadOnFocus } from '../../../ui/lists/useReloadOnFocus';
import { LazySVGView } from '../../../ui/pictures/LazySVGView';
import { PeopleEvaluationHelper } from '../../PeopleEvaluationHelper';
import { type Feedback, FeedbackListItem } from './FeedbackListItem';

const FEEDBACK = EvaluationType['360_DEGREE_FEEDBACK'];

interface FeedbackListTabProps {
  /** One of `EvaluationCategory`. */
  currentEvaluationCategory: number;
  selectedEvaluationStatus: number;
  navigation: Navigation;
}

const keyOf = ({ evaluationId, evaluationRunId }: Feedback) => `${evaluationId}/${evaluationRunId}`;

function NoFeedback({ category, status }: { category: number; status: number }) {
  const { noPendingFeedback, noCompletedFeedback } = CurrentLanguage.Language.peopleEvaluation;
  const text = status === SkillAssessmentStatus.PENDING ? noPendingFeedback : noCompletedFeedback;
  return (
    <View style={styles.empty}>
      <LazySVGView
        source={PeopleEvaluationHelper.getEvaluationCategoryIcon(category, FEEDBACK)}
        width={64}
        height={64}
        fill={CurrentTheme.Theme.PRIMARYCOLOR}
      />
      <AppText type={TextType.NORMAL} style={styles.emptyText}>
        {fillTerms(text, {
          evaluationCategory: PeopleEvaluationHelper.getEvaluationCategoryShortText(category),
        })}
      </AppText>
    </View>
  );
}

/** The pending or completed feedback of one category, such as feedback for peers. */
export function FeedbackListTab(props: FeedbackListTabProps) {
  const { currentEvaluationCategory: category, selectedEvaluationStatus: status, navigation } = props;
  const load = useLoad<Feedback[]>({
    key: ['feedback', category, status],
    load: async () => {
      const records = await ExploreModulesDataHelper.retrieveMyEvaluationDetails({
        evaluationType: FEEDBACK,
        evaluationCategory: category,
      });
      return records.filter(({ evaluationStatus }) => evaluationStatus === status);
    },
  });
  useAppEvent('peopleEvaluation:refresh', load.refresh);
  useReloadOnFocus(load.refresh);
  return (
    <View style={styles.tab}>
      <DataFetchAndDisplayPattern
        {...load}
        showFetchingMessage={() => (
          <LoadingMask text={CurrentLanguage.Language.common.fetchingView.loadingText} />
        )}
        showEmptyData={() => <NoFeedback category={category} status={status} />}
        showData={() => (
          <List
            items={load.data!}
            refresh={load.refresh}
            isRefreshing={load.isRefreshing}
            contentContainerStyle={styles.rows}
            keyExtractor={keyOf}
            renderItem={({ item }) => <FeedbackListItem evaluation={item} navigation={navigation} />}
          />
        )}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  tab: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  rows: { paddingVertical: 6 },
  empty: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  emptyText: { textAlign: 'center', color: Theme.TEXTCOLOR },
});
