import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';

export interface ArtifactInfoModalHandle {
  open(message: string): void;
  close(): void;
}

interface ArtifactInfoModalProps {
  ref?: Ref<ArtifactInfoModalHandle>;
  title: string;
  button: string;
  onOpen?: () => void;
  onClose?: () => void;
}

/** A dialog with an explanation. Only its button closes it. */
export function ArtifactInfoModal({ ref, title, button, onOpen, onClose }: ArtifactInfoModalProps) {
  const box = useRef<ModalBoxHandle>(null);
  const { width } = useWindowDimensions();
  const [message, setMessage] = useState('');
  const close = () => box.current?.close();
  useImperativeHandle(ref, () => ({
    open(text) {
      setMessage(text);
      box.current?.open();
    },
    close,
  }));
  return (
    <AppModalBox
      ref={box}
      backdropColor={CurrentTheme.Theme.BLACK}
      onOpen={onOpen}
      onClose={onClose}
      style={[styles.card, { width: Math.min(width - 32, 500) }]}
    >
      <View style={styles.header}>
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
      <AppText style={styles.message}>{message}</AppText>
      <View style={styles.footer}>
        <AppButton buttonNeutral title={button} onPress={close} containerStyle={styles.button} />
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { gap: 16, padding: 20, borderRadius: 10 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flexShrink: 1, fontSize: 18, color: Theme.BLACK },
  message: { color: Theme.TEXTCOLORSIX },
  footer: { flexDirection: 'row', justifyContent: 'flex-end' },
  button: { minWidth: 100, elevation: 0, shadowOpacity: 0 },
});
