import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { Utilities } from '../../core/utilities/Utilities';
import { AppText, TextType } from '../../ui/AppText';
import { OverlayModalBox } from '../../ui/dialogs/OverlayModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { useInView } from '../../ui/useInView';

export interface ActivityInfoHandle {
  /** `onDone` runs once, and only when the reader presses the button. */
  open(onDone?: () => void): void;
  close(): void;
}

interface ActivityInfoModalProps {
  ref?: Ref<ActivityInfoHandle>;
  title: string;
  message: string;
  button: string;
  onOpen: () => void;
  onClose?: () => void;
}

const MARGIN = 32;
const MAX_WIDTH = 500;

/** A message that closes only with its button. */
export function ActivityInfoModal({
  ref,
  title,
  message,
  button,
  onOpen,
  onClose = Utilities.emptyFn,
}: ActivityInfoModalProps) {
  const [isUnread, setUnread] = useState(false);
  // If another screen has opened in the meantime, the message waits until the activity is in front again.
  const isInView = useInView();
  const done = useRef<(() => void) | undefined>(undefined);
  const { width } = useWindowDimensions();

  useImperativeHandle(ref, () => ({
    open(onDone) {
      done.current = onDone;
      onOpen();
      setUnread(true);
    },
    close() {
      setUnread(false);
      onClose();
    },
  }));

  const press = () => {
    const onDone = done.current;
    done.current = undefined;
    setUnread(false);
    onDone?.();
    onClose();
  };

  return (
    <OverlayModalBox
      isOpen={isUnread && isInView}
      swipeToClose={false}
      backdropPressToClose={false}
      backdropColor={CurrentTheme.Theme.BLACK}
      style={styles.box}
    >
      <View style={[styles.card, { width: Math.min(width - MARGIN, MAX_WIDTH) }]}>
        <View style={styles.titleRow}>
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.warning_blue}
            size={21}
            tintColor={CurrentTheme.Theme.BETA_TAG}
          />
          <AppText type={TextType.LSEMIBOLD} accessibilityRole="header" style={styles.title}>
            {title}
          </AppText>
        </View>
        <AppText type={TextType.NORMAL} style={styles.message}>
          {message}
        </AppText>
        <Touchable onPress={press} style={styles.button} testID="activity-info-done">
          <AppText type={TextType.SEMIBOLD} style={styles.label}>
            {button}
          </AppText>
        </Touchable>
      </View>
    </OverlayModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { backgroundColor: Theme.WHITE },
  card: { padding: 20, alignItems: 'flex-start' },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flexShrink: 1, fontSize: 18, color: Theme.BLACK },
  message: { marginTop: 12, fontSize: 14, textAlign: 'justify', color: Theme.TEXTCOLORSIX },
  button: {
    alignSelf: 'flex-end',
    alignItems: 'center',
    minWidth: 100,
    marginTop: 20,
    paddingVertical: 12,
    paddingHorizontal: 20,
    borderRadius: 8,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  label: { fontSize: 14, color: Theme.WHITE },
});
