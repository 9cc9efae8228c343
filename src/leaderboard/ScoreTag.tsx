import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppTag } from '../ui/AppTag';
import { TextType } from '../ui/AppText';

interface ScoreTagProps {
  score: number;
  /** The tag is on a coloured card. */
  isOnCard?: boolean;
}

export const ScoreTag = ({ score, isOnCard }: ScoreTagProps) => (
  <AppTag
    text={fillTerms(CurrentLanguage.Language.leaderBoard.scoreInPoints, { score: Math.round(score) })}
    textType={TextType.SSEMIBOLD}
    textStyle={styles.text}
    // On the podium, three tags are side by side, which leaves no room for larger text.
    maxFontSizeMultiplier={1.4}
    ctrStyle={[styles.tag, isOnCard && styles.onCard]}
  />
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  tag: { alignSelf: 'center', backgroundColor: Theme.TAGBG },
  onCard: { backgroundColor: Theme.WHITE },
  text: { color: Theme.NEUTRALCOLOR },
});
