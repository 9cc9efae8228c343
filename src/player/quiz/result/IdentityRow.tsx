import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import type { IdentityResult } from '../proctoring/proctoringRequests';

const SURE = 0.7;
const DOUBTFUL = 0.5;

function identityColor({ modifiedResult, identityResultScore = 0 }: IdentityResult): string {
  const { ALERT, SUCCESS, WARNING } = CurrentTheme.Theme;
  if (modifiedResult) return { Pass: SUCCESS, Fail: ALERT }[modifiedResult] ?? WARNING;
  if (identityResultScore >= SURE) return SUCCESS;
  return identityResultScore >= DOUBTFUL ? WARNING : ALERT;
}

/** Whether the person in front of the camera was the learner. */
export const IdentityRow = ({ result }: { result: IdentityResult }) => (
  <AppText trimSpaces={false}>
    {CurrentLanguage.Language.activity.quiz.identityResult}
    <AppText type={TextType.BOLD} style={{ color: identityColor(result) }}>
      {result.modifiedResult || result.identityResult}
    </AppText>
  </AppText>
);
