import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import type { ParticipantAnswerData } from '../../../models/quiz/QuizQuestionAnswer';
import { AppText, TextType } from '../../../ui/AppText';
import { useAnnouncement } from '../../../ui/useAnnouncement';
import { optionLetter } from './optionLetter';

interface QuizAnswerStatusMessageViewProps {
  isRevealing: boolean;
  isRight: boolean;
  participantMultiAnswers: ParticipantAnswerData;
}

/** "A,B and C" */
function lettersOf(optionNumbers: readonly number[]): string {
  const letters = [...optionNumbers].sort((one, other) => one - other).map(optionLetter);
  const last = letters.pop() ?? '';
  return letters.length > 0 ? `${letters.join(',')} ${CurrentLanguage.Language.common.and} ${last}` : last;
}

/** Under a revealed question: whether the learner was right, and what they chose. */
export function QuizAnswerStatusMessageView({
  isRevealing,
  isRight,
  participantMultiAnswers: { answers },
}: QuizAnswerStatusMessageViewProps) {
  const { correctAnswer, answerWas, allWrong } = CurrentLanguage.Language.activity.quiz;
  const chosen = answers.length > 0 ? fillTerms(answerWas, { answerString: lettersOf(answers) }) : allWrong;
  const verdict = isRight ? correctAnswer : chosen;
  // If the question was already revealed when it opened, screen readers have announced the verdict before.
  const [isOld] = useState(isRevealing);
  useAnnouncement(isRevealing && !isOld ? verdict : '');
  if (!isRevealing) return null;
  return (
    <View style={[styles.banner, isRight && styles.right]}>
      <AppText type={TextType.SNORMAL} style={styles.text}>
        {verdict}
      </AppText>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  banner: {
    minHeight: 30,
    maxHeight: 64,
    justifyContent: 'center',
    marginBottom: 10,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: 5,
    backgroundColor: Theme.ALERT,
  },
  right: { backgroundColor: Theme.SUCCESS },
  text: { textAlign: 'center', color: Theme.WHITE },
});
