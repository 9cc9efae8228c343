import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AssignmentAPIHelper } from '../../../player/AssignmentAPIHelper';
import { useHeaderSearch } from '../../../shell/navigation/headers/useHeaderSearch';
import { pushScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import type { ScreenProps } from '../../../shell/registry';
import { AssessmentFeedbackHelper } from '../AssessmentFeedbackHelper';
import { ExpandableListView, type ListQuery } from './ExpandableListView';

async function fetchPending(query: ListQuery) {
  const { assessmentFeedback, totalCount } = await AssignmentAPIHelper.getAssignmentFeedbacks(query);
  return { rowData: AssessmentFeedbackHelper.getAssessmentTableData(assessmentFeedback ?? []), totalCount };
}

async function fetchHistory(query: ListQuery) {
  const { feedbackHistory, totalCount } = await AssignmentAPIHelper.getAssignmentFeedbacks({
    ...query,
    isHistory: true,
  });
  return {
    rowData: AssessmentFeedbackHelper.getAssessmentHistoryTableData(feedbackHistory ?? []),
    totalCount,
  };
}

/** Assessments whose answers wait for a grade or, with `isHistory`, those that are fully graded. */
export function PendingAssessmentFeedbacks({
  navigation,
  route,
}: ScreenProps<'PENDING_ASSESSMENT_FEEDBACKS'>) {
  const { isHistory = false } = route.params ?? {};
  const { ojt, peopleAnalytics, activity } = CurrentLanguage.Language;
  const { searchText } = useHeaderSearch(navigation, {
    title: isHistory ? ojt.history : peopleAnalytics.assessments,
    isSubmitted: true,
  });
  const shared = { searchText, refreshEvent: 'evaluations:refreshAssessments' } as const;
  if (isHistory) return <ExpandableListView {...shared} listKey={['history']} fetchListData={fetchHistory} />;
  return (
    <ExpandableListView
      {...shared}
      listKey={['pending']}
      fetchListData={fetchPending}
      title={peopleAnalytics.assessments}
      headerButtonTitle={ojt.history}
      headerButtonOnPress={() =>
        navigation.isFocused() &&
        pushScreen(navigation, RouteNames.PENDING_ASSESSMENT_FEEDBACKS, { isHistory: true })
      }
      footerButtonTitle={activity.assignment.evaluate}
      footerButtonOnPress={(assessment) =>
        // Always open a new screen: going back to one below would close a half-graded answer above it.
        navigation.navigate(RouteNames.ASSESSMENT_EVALUATION_TABVIEW, {
          assessment: { ...assessment, assessmentId: assessment.assessmentId! },
          title: assessment.title,
        })
      }
    />
  );
}
