import { type ComponentRef, type ReactNode, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import type { QuizQuestionAnswer } from '../../../models/quiz/QuizQuestionAnswer';
import type { QuizSettings } from '../../../models/quiz/QuizSettings';
import { AppText, TextType } from '../../../ui/AppText';
import { readingColumn } from '../../../ui/columns';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { AppImage } from '../../../ui/pictures/AppImage';
import { AppSVG } from '../../../ui/pictures/AppSVG';
import { useAnnouncement } from '../../../ui/useAnnouncement';
import { useLater } from '../../../ui/useLater';
import type { IdentityResult } from '../proctoring/proctoringRequests';
import { QuizParticipantAnswerSummary, scorePercentage } from '../QuizParticipantAnswerSummary';
import { QuizParticipantApi } from '../QuizParticipantApi';
import { IdentityRow } from './IdentityRow';
import { MarkingSchemeTable } from './MarkingSchemeTable';
import { ReportToggle } from './ReportToggle';
import { ScoreBreakup } from './ScoreBreakup';

interface QuizParticipantScoreReportProps {
  questions: QuizQuestionAnswer[];
  quizSettings: QuizSettings;
  quizId: number;
  hasUserPassed: boolean;
  canHideResults: boolean;
  /** Height of the bar that covers the bottom of the report. */
  roomBelow: number;
  /** Buttons for what the learner can do next. */
  children: ReactNode;
}

const ILLUSTRATION = 190;
const SCROLL_DELAY = 100;

/** "You passed the quiz. You scored"; without a pass mark the last part alone. */
function Verdict({ quizSettings, hasUserPassed }: { quizSettings: QuizSettings; hasUserPassed: boolean }) {
  const { quiz } = CurrentLanguage.Language.activity;
  const { ALERT, SUCCESS } = CurrentTheme.Theme;
  return (
    <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.verdict}>
      {quizSettings.passCriteria !== '' && (
        <>
          {`${quiz.you}\u00A0`}
          <AppText type={TextType.BOLD} style={{ color: hasUserPassed ? SUCCESS : ALERT }}>
            {hasUserPassed ? quiz.passed : quiz.failed}
          </AppText>
          {`\u00A0${quiz.theQuiz} `}
        </>
      )}
      {quiz.youScored}
    </AppText>
  );
}

/** The verdict and the score, as screen readers announce them. */
function spokenResult(
  { quizSettings, hasUserPassed, canHideResults }: QuizParticipantScoreReportProps,
  summary: QuizParticipantAnswerSummary,
) {
  const { quiz } = CurrentLanguage.Language.activity;
  if (summary.getTotalScore() === 0) return quiz.quizAsSurvey;
  if (canHideResults) return quiz.AssessmentCompletedText;
  const score = `${quiz.youScored} ${scorePercentage(summary)}%`;
  if (quizSettings.passCriteria === '') return score;
  return `${quiz.you} ${hasUserPassed ? quiz.passed : quiz.failed} ${quiz.theQuiz} ${score}`;
}

interface CountProps {
  icon: string;
  color: string;
  count: number;
  total: number;
  label: string;
}

const Count = ({ icon, color, count, total, label }: CountProps) => (
  <View style={styles.count}>
    <AppImage fontIcon renderOnlyIcon source={icon} size={24} tintColor={color} />
    <AppText type={TextType.SEMIBOLD} style={styles.number}>
      {`${count} / ${total}`}
    </AppText>
    <AppText type={TextType.XSNORMAL} style={styles.label}>
      {label}
    </AppText>
  </View>
);

function useIdentityResult(quizId: number, isProctored: boolean): IdentityResult | null {
  const [result, setResult] = useState<IdentityResult | null>(null);
  useEffect(() => {
    let isCurrent = true;
    QuizParticipantApi.fetchOrStoreProctoredResults(quizId, isProctored).then(
      (reply) => isCurrent && (reply.identityResult || reply.modifiedResult) && setResult(reply),
      () => undefined,
    );
    return () => {
      isCurrent = false;
    };
  }, [quizId, isProctored]);
  return result;
}

/** The report on an attempt: the score, its breakdown, and the result of the identity check. */
export function QuizParticipantScoreReport(props: QuizParticipantScoreReportProps) {
  const { questions, quizSettings, hasUserPassed, canHideResults } = props;
  const identity = useIdentityResult(props.quizId, quizSettings.isProctoredQuizEnabled());
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const later = useLater();
  const showFrom = (y: number) => {
    later(() => scroller.current?.scrollTo({ y, animated: true }), SCROLL_DELAY);
  };

  const { quiz } = CurrentLanguage.Language.activity;
  const { ALERT, SUCCESS, WARNING2 } = CurrentTheme.Theme;
  const summary = new QuizParticipantAnswerSummary(questions, quizSettings);
  useAnnouncement(spokenResult(props, summary));
  if (summary.getTotalScore() === 0) {
    return (
      <View style={[styles.report, styles.survey]}>
        <AppText type={TextType.SEMIBOLD} style={styles.verdict}>
          {quiz.quizAsSurvey}
        </AppText>
        <AppSVG source={SvgAssets.quizResultVIEW} width={ILLUSTRATION} height={ILLUSTRATION} />
      </View>
    );
  }

  const { rightCount, wrongCount, unAnsweredCount } = summary.breakdown;
  const total = questions.length;
  const score = (
    <>
      <Verdict quizSettings={quizSettings} hasUserPassed={hasUserPassed} />
      <View style={styles.disc} testID="quiz-score">
        <AppText
          type={TextType.LBOLD}
          numberOfLines={1}
          adjustsFontSizeToFit
          // A line that is higher than the disc never fits: iPhones would shrink its text to a dot.
          maxFontSizeMultiplier={2}
          style={styles.percentage}
        >
          {`${scorePercentage(summary)}%`}
        </AppText>
      </View>
      <AppSVG
        source={hasUserPassed ? SvgAssets.quizResultVIEW : SvgAssets.quizFailVIEW}
        width={ILLUSTRATION}
        height={ILLUSTRATION}
      />
      <AppText type={TextType.SEMIBOLD} accessibilityRole="header">
        {quiz.yourResult}
      </AppText>
      <View style={styles.counts}>
        <Count
          icon={ImageAssets.correctSVG2}
          color={SUCCESS}
          count={rightCount}
          total={total}
          label={quiz.correct}
        />
        <View style={styles.rule} />
        <Count
          icon={ImageAssets.wrongSVG2}
          color={ALERT}
          count={wrongCount}
          total={total}
          label={quiz.wrong}
        />
        <View style={styles.rule} />
        <Count
          icon={ImageAssets.skippedFill2}
          color={WARNING2}
          count={unAnsweredCount}
          total={total}
          label={quiz.skipped}
        />
      </View>
    </>
  );
  return (
    <ScrollView
      ref={scroller}
      style={styles.report}
      contentContainerStyle={[styles.content, { paddingBottom: 24 + props.roomBelow }]}
    >
      {!canHideResults && score}
      {identity && <IdentityRow result={identity} />}
      {canHideResults ? (
        <>
          <AppImage fontIcon renderOnlyIcon source={ImageAssets.correctSVG} size={80} tintColor={SUCCESS} />
          <AppText style={styles.verdict}>{quiz.AssessmentCompletedText}</AppText>
        </>
      ) : (
        <>
          <ReportToggle title={quiz.markingScheme} onOpened={showFrom} testID="quiz-marking-scheme">
            <MarkingSchemeTable quizSettings={quizSettings} />
          </ReportToggle>
          <ReportToggle title={quiz.scoreBreakup} onOpened={showFrom} testID="quiz-score-breakup">
            <ScoreBreakup questions={questions} quizSettings={quizSettings} />
          </ReportToggle>
        </>
      )}
      {props.children}
    </ScrollView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  report: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  survey: { alignItems: 'center', justifyContent: 'center', gap: 20, padding: 24 },
  content: { ...readingColumn, flexGrow: 1, alignItems: 'center', gap: 16, padding: 20 },
  verdict: { textAlign: 'center', color: Theme.TEXTCOLOR },
  disc: {
    width: 75,
    height: 75,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 4,
    borderRadius: 38,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  percentage: { color: Theme.WHITE },
  counts: {
    flexDirection: 'row',
    alignSelf: 'stretch',
    justifyContent: 'center',
    paddingVertical: 16,
    borderRadius: 12,
    backgroundColor: Theme.WHITE,
  },
  count: { flex: 1, alignItems: 'center', gap: 4 },
  // In right-to-left languages, count and total would otherwise change places.
  number: { writingDirection: 'ltr' },
  label: { color: Theme.TEXTCOLORTWO },
  rule: { width: 1, backgroundColor: Theme.PALEGREY },
});
