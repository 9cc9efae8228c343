import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AssignmentAPIHelper } from '../../../player/AssignmentAPIHelper';
import { useHeaderSearch } from '../../../shell/navigation/headers/useHeaderSearch';
import { pushScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import type { ScreenProps } from '../../../shell/registry';
import { AssessmentFeedbackHelper } from '../AssessmentFeedbackHelper';
import { ExpandableListView } from './ExpandableListView';

/** Every learner with the score of each question. */
export function AssessmentScoreSheetView({ navigation, route }: ScreenProps<'ASSESSMENT_SCORESHEET'>) {
  const assessmentId = route.params?.assessmentId ?? 0;
  const { scoreSheetText, evaluate } = CurrentLanguage.Language.activity.assignment;
  const { searchText } = useHeaderSearch(navigation, { title: scoreSheetText, isSubmitted: true });
  return (
    <ExpandableListView
      listKey={['scoreSheet', assessmentId]}
      searchText={searchText}
      refreshEvent="evaluations:refreshAssessmentScoresheet"
      fetchListData={async (query) => {
        const { scoreSheets, totalCount } = await AssignmentAPIHelper.getAssignmentScoreSheet({
          assessmentId,
          ...query,
        });
        return {
          rowData: AssessmentFeedbackHelper.getAssessmentScoresheetTableData(scoreSheets ?? []),
          totalCount,
        };
      }}
      swapColumnWidth
      footerButtonTitle={evaluate}
      footerButtonOnPress={({ userName = '', userId = '', profilePic = '', questionId }) =>
        navigation.isFocused() &&
        pushScreen(navigation, RouteNames.ASSESSMENT_FEEDBACK_WEBVIEW, {
          assessmentId,
          userDetails: { userName, userId, profilePic },
          questionDetails: { questionId },
        })
      }
    />
  );
}
