import type { Ref } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { BoxButton, boxButtonRow } from '../../../ui/dialogs/BoxButton';

interface LocationMismatchModalProps {
  modalRef: Ref<ModalBoxHandle>;
  onPressCancel: () => void;
  onPressRetry: () => void;
  message?: string;
}

export function LocationMismatchModal(props: LocationMismatchModalProps) {
  const { classroom, common } = CurrentLanguage.Language;
  return (
    <AppModalBox
      ref={props.modalRef}
      backButtonClose
      swipeToClose
      backdropPressToClose
      backdropColor={CurrentTheme.Theme.BLACK}
      style={styles.box}
    >
      <AppText type={TextType.MSEMIBOLD} accessibilityRole="header" style={styles.title}>
        {classroom.locationMismatchTitle}
      </AppText>
      <AppText style={styles.message}>{props.message || classroom.locationMismatchMessage}</AppText>
      <View style={styles.buttons}>
        <BoxButton look="outlined" title={common.cancelText} onPress={props.onPressCancel} />
        <BoxButton title={common.retryText} onPress={props.onPressRetry} />
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '88%', maxWidth: 480 },
  title: {
    padding: 16,
    textAlign: 'center',
    borderBottomWidth: 1,
    borderColor: Theme.PALEGREY,
    color: Theme.TEXTCOLOR,
  },
  message: { padding: 16, textAlign: 'center', color: Theme.TEXTCOLOR },
  buttons: { ...boxButtonRow, padding: 16, paddingTop: 4 },
});
