import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { passedSince, thisMoment } from '../../../core/dates/measuredTime';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { appState } from '../../../platform/appState';
import { AppText, TextType } from '../../../ui/AppText';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { ProgressIndicator, ProgressIndicatorType } from '../../../ui/ProgressIndicator';
import { useTimeWarning } from '../../../ui/useTimeWarning';
import { useTheme } from '../theme/ThemeProvider';
import { AlertModal, AlertModalType } from './AlertModal';
import { formatTime } from './formatTime';

interface TimerWithLabelProps {
  /** The time left when the countdown first shows. Later changes are ignored. */
  remainingTimeInSeconds: number;
  /** The whole time that is allowed. */
  totalLimitInSeconds: number;
  canShowLabel: boolean;
  onComplete?: () => void;
  /** When the time is up, only an alert shows, and the learner may go on. */
  canDismiss?: boolean;
}

const TICK = 1000;
/** The learner is warned when only this percentage of the time is left. */
const SHORT = 20;

/** Counts down from the moment it first shows. Time in the background counts as well. */
export function TimerWithLabel(props: TimerWithLabelProps) {
  const { canDismiss = false } = props;
  const [{ total, allowed, start }] = useState(() => ({
    total: props.totalLimitInSeconds,
    allowed: props.remainingTimeInSeconds * 1000,
    start: thisMoment(),
  }));
  const secondsLeft = () => Math.max(0, Math.ceil((allowed - passedSince(start)) / 1000));
  const [remaining, setRemaining] = useState(secondsLeft);
  const [isDismissed, setDismissed] = useState(false);
  const alert = useRef<ModalBoxHandle>(null);
  const { colors } = useTheme();

  const tick = useEffectEvent(() => {
    const left = secondsLeft();
    setRemaining(left);
    if (left > 0) return false;
    if (canDismiss) alert.current?.open();
    else props.onComplete?.();
    return true;
  });
  useEffect(() => {
    let isOver = false;
    const update = () => {
      if (isOver) return;
      isOver = tick();
      if (isOver) clearInterval(timer);
    };
    const timer = setInterval(update, TICK);
    update();
    const stopListening = appState.subscribe((state) => state === 'active' && update());
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, []);

  const share = total > 0 ? (remaining / total) * 100 : 0;
  useTimeWarning(share <= SHORT, remaining * 1000);
  const { timesUpTitle, timesUpMessage, answerNow } = CurrentLanguage.Language.mySkills.adaptiveAssessment;
  return (
    <View style={styles.row} accessibilityRole="timer" testID="progress-container">
      <View>
        <View style={[styles.crown, { backgroundColor: colors.background }]} />
        <ProgressIndicator
          type={ProgressIndicatorType.PIE}
          progress={Math.min(share, 100)}
          size={20}
          filledColor={colors.background}
          unfilledColor={colors.progressColor}
        />
      </View>
      {props.canShowLabel && (
        <AppText type={TextType.XSNORMAL} style={[styles.label, { color: colors.textColor }]}>
          {formatTime(remaining)}
        </AppText>
      )}
      {canDismiss && !isDismissed && (
        <AlertModal
          forwardedRef={alert}
          alertType={AlertModalType.TimesUp}
          title={timesUpTitle}
          message={timesUpMessage}
          primaryButtonText={answerNow}
          onPrimaryButtonClick={() => {
            alert.current?.close();
            setDismissed(true);
          }}
          footerStyles={styles.centered}
        />
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: 42, gap: 4, marginEnd: 8 },
  crown: { alignSelf: 'center', width: 7, height: 2, marginBottom: 2, borderRadius: 2 },
  // Digits of different widths would make the row tremble.
  label: { fontVariant: ['tabular-nums'] },
  centered: { justifyContent: 'center' },
});
