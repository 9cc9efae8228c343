import { type Ref, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { Utilities } from '../../core/utilities/Utilities';
import { AppText, TextType } from '../AppText';
import { AppImage } from '../pictures/AppImage';
import { Touchable } from '../Touchable';
import { useInsets } from '../useInsets';
import { AppModalBox, type ModalBoxHandle } from './AppModalBox';

export interface EarlyCompletionWarningHandle extends ModalBoxHandle {
  // These callbacks stay set until they are replaced.
  setOnContinue(onContinue: () => void): void;
  setOnCancel(onCancel: () => void): void;
  setOnOpen(onOpen: () => void): void;
}

interface EarlyCompletionWarningModalProps {
  ref?: Ref<EarlyCompletionWarningHandle>;
  title: string;
  message: string;
  /** The text of the button that stays in the activity. */
  negativeButton: string;
  /** The text of the button that completes the activity anyway. */
  positiveButton: string;
  /** Also called each time the sheet closes, whatever was pressed. */
  onCancel?: () => void;
  onContinue?: () => void;
  onOpen?: () => void;
}

/** Space below the buttons, enough for the device's own navigation bar. */
const ROOM = 50;

/** Asks learners who complete an activity very early whether they want to stay. */
export function EarlyCompletionWarningModal({
  ref,
  title,
  message,
  negativeButton,
  positiveButton,
  onCancel = Utilities.emptyFn,
  onContinue = Utilities.emptyFn,
  onOpen = Utilities.emptyFn,
}: EarlyCompletionWarningModalProps) {
  const box = useRef<ModalBoxHandle>(null);
  const { bottom } = useInsets();
  const { current: actions } = useRef({ onCancel, onContinue, onOpen });

  const close = () => box.current?.close();
  useImperativeHandle(ref, () => ({
    open() {
      box.current?.open();
      actions.onOpen();
    },
    close,
    setOnContinue(action) {
      actions.onContinue = action;
    },
    setOnCancel(action) {
      actions.onCancel = action;
    },
    setOnOpen(action) {
      actions.onOpen = action;
    },
  }));

  return (
    <AppModalBox
      ref={box}
      position="bottom"
      backdropColor={CurrentTheme.Theme.BLACK}
      onClosed={onCancel}
      style={styles.sheet}
    >
      <View style={styles.header}>
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.warning_blue}
          size={21}
          tintColor={CurrentTheme.Theme.GOLD2}
        />
        <AppText type={TextType.LSEMIBOLD} accessibilityRole="header" style={styles.title}>
          {title}
        </AppText>
      </View>
      <View style={[styles.content, { paddingBottom: Math.max(ROOM, bottom + 20) }]}>
        <AppText style={styles.message}>{message}</AppText>
        <Touchable
          onPress={() => {
            close();
            actions.onCancel();
          }}
          style={[styles.button, styles.stay]}
          testID="early-completion-stay"
        >
          <AppText type={TextType.SEMIBOLD} style={styles.stayLabel}>
            {negativeButton}
          </AppText>
        </Touchable>
        <Touchable
          onPress={() => {
            close();
            actions.onContinue();
          }}
          style={[styles.button, styles.goOn]}
          testID="early-completion-continue"
        >
          <AppText type={TextType.SEMIBOLD} style={styles.goOnLabel}>
            {positiveButton}
          </AppText>
        </Touchable>
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const corners = { borderTopStartRadius: 12, borderTopEndRadius: 12 };

const styles = AppStyleSheet.create({
  sheet: { ...corners, maxWidth: 500, paddingBottom: 0, backgroundColor: Theme.WHITE },
  header: {
    ...corners,
    height: 70,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 20,
    backgroundColor: Theme.PALEGREYTHREE,
  },
  title: { flexShrink: 1, fontSize: 16, color: Theme.BLACK },
  content: { gap: 12, paddingTop: 20, paddingHorizontal: 20 },
  message: { marginBottom: 8, fontSize: 14, color: Theme.TEXTCOLORSIX },
  button: { height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 8 },
  stay: { backgroundColor: Theme.PRIMARYCOLOR },
  stayLabel: { color: Theme.WHITE },
  goOn: { borderWidth: 1, borderColor: Theme.GREY, backgroundColor: Theme.WHITE },
  goOnLabel: { color: Theme.PRIMARYCOLOR },
});
