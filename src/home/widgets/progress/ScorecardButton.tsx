import { useState } from 'react';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import type { AutomationProps } from '../../../ui/automation';
import { IndicatorSize, LoadingMask } from '../../../ui/LoadingMask';
import { Touchable } from '../../../ui/Touchable';
import { openScorecard } from './openScorecard';
import { tileStyles } from './tileStyles';

interface ScorecardButtonProps extends AutomationProps {
  title: string;
  scoreCardType?: number;
  testID?: string;
}

/** Opens the learner's scorecard as a PDF. */
export function ScorecardButton({ title, scoreCardType, testID }: ScorecardButtonProps) {
  const [isFetchingUrlForScorecard, setFetching] = useState(false);
  const press = async () => {
    setFetching(true);
    await openScorecard(scoreCardType);
    setFetching(false);
  };
  return (
    <Touchable
      onPress={() => void press()}
      disabled={isFetchingUrlForScorecard}
      accessibilityLabel={title}
      aria-busy={isFetchingUrlForScorecard}
      testID={testID}
      style={[tileStyles.tile, styles.button, isFetchingUrlForScorecard && styles.busy]}
    >
      {isFetchingUrlForScorecard ? (
        <LoadingMask size={IndicatorSize.SMALL} />
      ) : (
        <AppText type={TextType.MEDIUM} numberOfLines={2} style={styles.title}>
          {title}
        </AppText>
      )}
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', backgroundColor: Theme.PRIMARYCOLOR },
  busy: { backgroundColor: Theme.WHITE },
  title: { textAlign: 'center', color: Theme.WHITE },
});
