import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { useRef } from 'react';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AssignmentAPIHelper, type UserEvaluation } from '../../../player/AssignmentAPIHelper';
import { useHeaderSearch } from '../../../shell/navigation/headers/useHeaderSearch';
import { RouteNames } from '../../../shell/RouteNames';
import type { ScreenProps } from '../../../shell/registry';
import { AppTabBar } from '../../../ui/tabs/AppTabBar';
import { swipedTabs } from '../../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../../ui/tabs/tabPagerStyle';
import { AssessmentFeedbackHelper } from '../AssessmentFeedbackHelper';
import type { FeedbackItem } from './ExpandableListItem';
import { ExpandableListView, type ListQuery } from './ExpandableListView';

const Tabs = createMaterialTopTabNavigator();

/** The answers to one assessment, by learner and by question. */
export function AssessmentFeedbackTabView({
  navigation,
  route,
}: ScreenProps<'ASSESSMENT_EVALUATION_TABVIEW'>) {
  const assessmentId = route.params?.assessment?.assessmentId ?? 0;
  const { searchText } = useHeaderSearch(navigation, { isSubmitted: true });
  const allUsers = useRef<UserEvaluation[]>([]);
  const newest = useRef<ListQuery>(undefined);
  const { byUsers, byQuestions, evaluate } = CurrentLanguage.Language.activity.assignment;

  const fetchUsers = async (query: ListQuery) => {
    newest.current = query;
    const reply = await AssignmentAPIHelper.getDetailedAssignmentFeedback({
      assessmentId,
      isByUser: true,
      ...query,
    });
    const userEvaluations = reply.userEvaluations ?? [];
    // Ignore the reply if there has been a newer request, as the list does.
    if (newest.current === query) {
      allUsers.current = query.offset === 0 ? userEvaluations : [...allUsers.current, ...userEvaluations];
    }
    return {
      rowData: AssessmentFeedbackHelper.getAssessmentUserTableData(userEvaluations),
      totalCount: reply.totalCount ?? 0,
    };
  };
  const fetchQuestions = async (query: ListQuery) => {
    const { questionEvaluations, totalCount } = await AssignmentAPIHelper.getDetailedAssignmentFeedback({
      assessmentId,
      isByUser: false,
      ...query,
    });
    return {
      rowData: AssessmentFeedbackHelper.getAssessmentQuestionTableData(questionEvaluations ?? []),
      totalCount: totalCount ?? 0,
    };
  };

  const open = ({ userId, userName = '', profilePic = '', questionId = '' }: FeedbackItem | any) =>
    // Always open a new screen: going back to one below would close a half-graded answer above it.
    navigation.navigate(RouteNames.ASSESSMENT_FEEDBACK_WEBVIEW, {
      assessmentId,
      allUsers: allUsers.current,
      ...(userId
        ? { title: byUsers, userDetails: { userName, userId, profilePic } }
        : { title: byQuestions, questionDetails: { questionId } }),
    });

  const shared = {
    searchText,
    refreshEvent: 'evaluations:refreshAssessmentsTabView',
    footerButtonTitle: evaluate,
    footerButtonOnPress: open,
  } as const;
  return (
    <Tabs.Navigator
      backBehavior="none"
      style={tabPagerStyle}
      {...swipedTabs}
      screenOptions={{ lazy: true, swipeEnabled: false }}
      tabBar={(bar) => (
        <AppTabBar
          {...bar}
          activeTintColor={CurrentTheme.Theme.PRIMARYCOLOR}
          inactiveTintColor={CurrentTheme.Theme.TEXTCOLORFOUR}
        />
      )}
    >
      <Tabs.Screen name={byUsers}>
        {() => (
          <ExpandableListView
            {...shared}
            // With the same key, two open screens would share one load, and only one would get `allUsers`.
            listKey={['users', assessmentId, route.key]}
            fetchListData={fetchUsers}
          />
        )}
      </Tabs.Screen>
      <Tabs.Screen name={byQuestions}>
        {() => (
          <ExpandableListView
            {...shared}
            listKey={['questions', assessmentId]}
            fetchListData={fetchQuestions}
            shouldDisplayIndexInTitle
          />
        )}
      </Tabs.Screen>
    </Tabs.Navigator>
  );
}
