import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppText } from '../ui/AppText';
import { CountDownTimer } from '../ui/CountDownTimer';
import { LinkText } from './LinkText';

interface ResendRowProps {
  /** False during the pause after the last code. */
  canResend: boolean;
  /** How long people wait before they can ask for another code, in milliseconds. */
  pause: number;
  onPauseOver: () => void;
  /** Shown before the link that sends another code. */
  question: string;
  onResend: () => void;
}

/** Offers another one-time code; until the pause is over, a countdown takes the link's place. */
export function ResendRow({ canResend, pause, onPauseOver, question, onResend }: ResendRowProps) {
  const { common, login } = CurrentLanguage.Language;
  return (
    <View style={styles.row}>
      <AppText>{canResend ? question : `${login.resendOtp} ${common.inText}`}</AppText>
      {canResend ? (
        <LinkText title={login.resendOtp} onPress={onResend} />
      ) : (
        <CountDownTimer
          countDownDuration={pause}
          canEnableColorThreshold={false}
          onCountDownComplete={onPauseOver}
          texStyle={{ color: CurrentTheme.Theme.ALERT }}
        />
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', alignItems: 'center', gap: 6 },
});
