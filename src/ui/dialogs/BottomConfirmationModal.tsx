import type { RefObject } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../AppText';
import { BottomBar } from '../BottomBar';
import { AppImage } from '../pictures/AppImage';
import { useInsets } from '../useInsets';
import type { ModalBoxHandle } from './AppModalBox';
import { BottomSheet } from './BottomSheet';
import { BoxButton, boxButtonRow } from './BoxButton';

interface BottomConfirmationModalProps {
  /** Opens and closes the panel; its two buttons leave it open. */
  forwardedRef: RefObject<ModalBoxHandle | null>;
  title: string;
  message: string;
  cancelButtonText: string;
  submitButtonText: string;
  onCancel: () => void;
  onSubmit: () => void;
  /** Called when the panel has disappeared. */
  onClosed?: () => void;
  /** Shows a close button, to leave without an answer. */
  showClose?: boolean;
}

/** A question with two answers, asked at the bottom of the screen. */
export function BottomConfirmationModal(props: BottomConfirmationModalProps) {
  const { forwardedRef, showClose = false } = props;
  const { bottom } = useInsets();
  return (
    <BottomSheet
      ref={forwardedRef}
      backdropColor={CurrentTheme.Theme.WHITE}
      onClosed={props.onClosed}
      style={[styles.panel, { paddingBottom: 20 + bottom }]}
    >
      <BottomBar isBare style={styles.question}>
        <AppText
          type={TextType.MSEMIBOLD}
          accessibilityRole="header"
          style={[styles.title, showClose && styles.besideClose]}
        >
          {props.title}
        </AppText>
        <AppText style={styles.message}>{props.message}</AppText>
        <View style={styles.buttons}>
          <BoxButton
            look="outlined"
            title={props.cancelButtonText}
            onPress={() => props.onCancel()}
            testID="bottom-confirmation-cancel"
          />
          <BoxButton
            title={props.submitButtonText}
            onPress={() => props.onSubmit()}
            testID="bottom-confirmation-submit"
          />
        </View>
        {showClose && (
          <AppImage
            fontIcon
            source={ImageAssets.cancelSVG}
            size={15}
            tintColor={CurrentTheme.Theme.BLACK}
            onPress={() => forwardedRef.current?.close()}
            containerStyle={styles.close}
            accessibilityLabel={CurrentLanguage.Language.common.closeText}
            testID="bottom-confirmation-close"
          />
        )}
      </BottomBar>
    </BottomSheet>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  panel: { padding: 20, backgroundColor: Theme.BACKGROUNDCOLOR },
  question: { gap: 8 },
  title: { color: Theme.TEXTCOLORFIVE },
  besideClose: { marginEnd: 32 },
  message: { color: Theme.TEXTCOLOR },
  buttons: { ...boxButtonRow, alignSelf: 'center', width: '100%', maxWidth: 480, marginTop: 8 },
  close: { position: 'absolute', top: 0, end: 0 },
});
