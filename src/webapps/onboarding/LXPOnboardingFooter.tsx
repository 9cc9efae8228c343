import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { Touchable } from '../../ui/Touchable';

export interface LXPOnboardingFooterProps {
  /** `skip` is true when the step is left out, false when the person continues. */
  onPress: (skip: boolean) => void;
  onBackPress?: () => void;
  continueButtonText?: string;
  isReady: boolean;
}

function TextButton({ title, onPress, testID }: { title: string; onPress: () => void; testID: string }) {
  return (
    <Touchable onPress={onPress} accessibilityLabel={title} style={styles.text} testID={testID}>
      <AppText type={TextType.SEMIBOLD} style={styles.textLabel}>
        {title}
      </AppText>
    </Touchable>
  );
}

/** The buttons of a step: back, skip and continue. */
export function LXPOnboardingFooter(props: LXPOnboardingFooterProps) {
  const { onPress, onBackPress, isReady } = props;
  const { common, lxpOnboarding } = CurrentLanguage.Language;
  const { continueButtonText = common.continueText } = props;
  return (
    <View style={styles.row}>
      {onBackPress && <TextButton title={common.backText} onPress={onBackPress} testID="onboarding-back" />}
      <View style={styles.end}>
        <TextButton title={lxpOnboarding.skipStep} onPress={() => onPress(true)} testID="onboarding-skip" />
        <Touchable
          onPress={() => onPress(false)}
          disabled={!isReady}
          accessibilityLabel={continueButtonText}
          style={[styles.next, !isReady && styles.disabled]}
          testID="onboarding-continue"
        >
          <AppText style={isReady ? styles.nextText : styles.disabledText}>{continueButtonText}</AppText>
        </Touchable>
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    paddingHorizontal: 16,
    paddingTop: 10,
  },
  end: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 14 },
  text: { minHeight: 44, justifyContent: 'center' },
  textLabel: { color: Theme.PRIMARYCOLOR },
  next: {
    minWidth: 100,
    minHeight: 40,
    paddingHorizontal: 12,
    borderRadius: 4,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  disabled: { backgroundColor: Theme.PALEGREYTHREE },
  nextText: { color: Theme.WHITE },
  disabledText: { color: Theme.LIGHTGREY3 },
});
