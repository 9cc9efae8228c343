import { __iconData as RefreshCw } from 'lucide-react-native/icons/refresh-cw';
import { type Ref, type RefObject, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { passedSince, thisMoment } from '../../../core/dates/measuredTime';
import { AppEvents } from '../../../core/events/AppEvents';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { Tooltip } from '../../../ui/dialogs/Tooltip';
import { GlyphIcon } from '../../../ui/icons/GlyphIcon';
import { Touchable } from '../../../ui/Touchable';
import { getCacheLifetimeText } from './getCacheLifetimeText';

/** The shortest time between two refreshes that bypass the server's cache, in milliseconds. */
export const REFRESH_PAUSE = 60_000;

export interface RefreshCacheHandle {
  /** Shows how long it takes until the next refresh is possible. */
  showTooltip(): void;
  /** The dialog that asks before a refresh. */
  modalRef: RefObject<ModalBoxHandle | null>;
}

interface RefreshCacheWrapperProps {
  ref?: Ref<RefreshCacheHandle>;
  /** While true, a press still calls `onRefreshPress`, which can then show the tooltip. */
  isDisabled: boolean;
  onRefreshPress: () => void;
  onRefreshConfirmed?: () => void;
}

/** The seconds left of the pause that begins when `isRunning` turns true. */
function useSecondsLeft(isRunning: boolean): number {
  const [secondsLeft, setSecondsLeft] = useState(REFRESH_PAUSE / 1000);
  useEffect(() => {
    if (!isRunning) return;
    const start = thisMoment();
    const update = () => {
      const left = Math.ceil((REFRESH_PAUSE - passedSince(start)) / 1000);
      setSecondsLeft(Math.max(0, left));
      if (left <= 0) clearInterval(timer);
    };
    const timer = setInterval(update, 1000);
    update();
    return () => clearInterval(timer);
  }, [isRunning]);
  return secondsLeft;
}

/** Reloads the dashboard's numbers past the server's cache, at most once a minute. */
export function RefreshCacheWrapper(props: RefreshCacheWrapperProps) {
  const { isDisabled, onRefreshPress, onRefreshConfirmed } = props;
  const [isTooltipShown, setTooltipShown] = useState(false);
  const modalRef = useRef<ModalBoxHandle>(null);
  const secondsLeft = useSecondsLeft(isDisabled);
  useImperativeHandle(props.ref, () => ({ showTooltip: () => setTooltipShown(true), modalRef }), []);

  const { refresh, common } = CurrentLanguage.Language;
  const { WHITE, BLACK, PRIMARYCOLOR } = CurrentTheme.Theme;
  const confirm = () => {
    AppEvents.fire('onCacheRefreshClick');
    modalRef.current?.close();
    setTooltipShown(false);
    onRefreshConfirmed?.();
  };
  return (
    <>
      <Tooltip
        isAbove
        isVisible={isDisabled && isTooltipShown}
        onClose={() => setTooltipShown(false)}
        text={refresh.refreshToolTip.replace('{time}', String(secondsLeft))}
        textType={TextType.XSMEDIUM}
        numberOfLines={5}
        color={BLACK}
      >
        <Touchable
          onPress={onRefreshPress}
          borderLessRipple
          accessibilityLabel={refresh.refreshButton}
          testID="refresh-cache"
          style={[styles.icon, isDisabled && styles.resting]}
        >
          <GlyphIcon drawing={RefreshCw} size={32} strokeWidth={1.25} color={PRIMARYCOLOR} />
        </Touchable>
      </Tooltip>
      <AppModalBox ref={modalRef} backdropOpacity={0} style={styles.dialog}>
        <AppText type={TextType.LSEMIBOLD} accessibilityRole="header" style={styles.title}>
          {refresh.refreshTitle}
        </AppText>
        <AppText style={styles.message}>
          {refresh.refreshMessage.replace('{0}', getCacheLifetimeText())}
        </AppText>
        <View style={styles.buttons}>
          <AppButton
            buttonNeutral
            title={common.cancelText}
            onPress={() => modalRef.current?.close()}
            textStyle={{ color: BLACK }}
            containerStyle={[styles.button, { backgroundColor: WHITE }]}
          />
          <AppButton
            buttonNeutral
            title={refresh.refreshButton}
            onPress={confirm}
            textStyle={{ color: WHITE }}
            containerStyle={[styles.button, { backgroundColor: PRIMARYCOLOR }]}
          />
        </View>
      </AppModalBox>
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  icon: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  resting: { opacity: 0.4 },
  dialog: { width: '90%', maxWidth: 500, padding: 20, borderRadius: 10, alignItems: 'flex-start' },
  title: { fontSize: 18, color: Theme.BLACK },
  message: { marginVertical: 12, color: Theme.TEXTCOLORFOUR },
  buttons: { flexDirection: 'row', alignSelf: 'flex-end', gap: 8 },
  button: { minWidth: 100, height: 35, borderWidth: 1, borderColor: Theme.GREY19 },
});
