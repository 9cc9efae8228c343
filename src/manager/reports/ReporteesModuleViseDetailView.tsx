import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { dateText } from '../../models/dateText';
import { useHeaderSearch } from '../../shell/navigation/headers/useHeaderSearch';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import { usePagedList } from '../../ui/lists/usePagedList';
import { readFailCount } from './assessmentFigures';
import { CompletionBar } from './CompletionBar';
import { orShowFailure } from './orShowFailure';
import { PersonHeading, ReporteeList } from './ReporteeList';
import { getLearnerModuleAnalytics, type ModuleLearner, PEOPLE_ON_A_PAGE } from './requests';

const keyOf = ({ userId, userName, userDisplayName }: ModuleLearner) =>
  String(userId ?? (userName || userDisplayName));

function Learner({ learner }: { learner: ModuleLearner }) {
  const { userDisplayName, userName, averageScore, passCount, isComplete } = learner;
  const { averageScoreLearner, enrolledOn, completedOn } = CurrentLanguage.Language.peopleAnalytics;
  const [enrolment, completion] = [learner.publishedOn, learner.completedOn].map((date) =>
    dateText(date, "Do MMM'YY"),
  );
  return (
    <>
      <View style={styles.line}>
        <PersonHeading name={userDisplayName} userName={userName} />
        {typeof averageScore === 'number' && (
          <View style={styles.score}>
            <AppText type={TextType.XSSEMIBOLD} style={styles.average}>
              {fillTerms(averageScoreLearner, { score: averageScore })}
            </AppText>
            <AppText type={TextType.XSSEMIBOLD} style={styles.average}>
              <AppText type={TextType.XSSEMIBOLD} style={styles.passed}>
                {passCount ?? 0}
              </AppText>
              {' / '}
              <AppText type={TextType.XSSEMIBOLD} style={styles.failed}>
                {readFailCount(learner.assesmentResult)}
              </AppText>
            </AppText>
          </View>
        )}
      </View>
      <View style={[styles.line, styles.dates]}>
        <AppText type={TextType.SNORMAL} style={styles.date}>
          {enrolment && fillTerms(enrolledOn, { date: enrolment })}
        </AppText>
        {isComplete && completion !== '' && (
          <AppText type={TextType.SNORMAL} style={styles.date}>
            {fillTerms(completedOn, { date: completion })}
          </AppText>
        )}
      </View>
      <CompletionBar percentage={learner.completionPercentage ?? 0} />
    </>
  );
}

const drawLearner = (learner: ModuleLearner) => <Learner learner={learner} />;

/** The manager's people who take a module, with their progress. */
export function ReporteesModuleViseDetailView(props: ScreenProps<'REPORTEE_MODULE_LEARNERS_VIEW'>) {
  const { navigation, route } = props;
  const { moduleId = -1, managerTypeId = -1, reporteeType, title } = route.params ?? {};
  const { searchLearner, learners, alert } = CurrentLanguage.Language.peopleAnalytics;
  const { searchText } = useHeaderSearch(navigation, {
    placeholderText: fillTerms(searchLearner),
    title: title ?? fillTerms(learners),
    isSubmitted: true,
  });
  const list = usePagedList<ModuleLearner>({
    key: [
      'moduleLearners',
      AppHelper.getAppUser().userId,
      moduleId,
      managerTypeId,
      reporteeType,
      searchText.toLowerCase(),
    ],
    pageSize: PEOPLE_ON_A_PAGE,
    loadPage: ({ offset }) =>
      orShowFailure(
        getLearnerModuleAnalytics(moduleId, { managerTypeId, reporteeType }, { offset, searchText }),
        alert.failedLoadingLearners,
      ),
    getId: keyOf,
  });
  return (
    <View style={styles.screen}>
      <ReporteeList list={list} keyExtractor={keyOf} renderCard={drawLearner} />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  score: {
    alignItems: 'center',
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderRadius: 20,
    backgroundColor: Theme.INPUT_BOX_BACKGROUND,
  },
  average: { color: Theme.TEXTCOLOR },
  passed: { color: Theme.SUCCESS },
  failed: { color: Theme.ALERT },
  dates: { justifyContent: 'space-between' },
  date: { flexShrink: 1, color: Theme.TEXTCOLORTWO },
});
