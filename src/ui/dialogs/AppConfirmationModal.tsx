import type { Ref } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../AppText';
import { AppModalBox, type ModalBoxHandle } from './AppModalBox';
import { BoxButton, boxButtonRow } from './BoxButton';

interface AppConfirmationModalProps {
  /** Opens and closes the dialog; its buttons leave it open. */
  forwardedRef: Ref<ModalBoxHandle>;
  title: string;
  description: string;
  positiveButtonTitle: string;
  negativeButtonTitle: string;
  positiveOnPress: () => void;
  negativeOnPress: () => void;
  modalContainerStyle?: StyleProp<ViewStyle>;
}

/** A question with two buttons. Nothing else closes it, neither Back nor a tap outside. */
export function AppConfirmationModal(props: AppConfirmationModalProps) {
  const { Theme } = CurrentTheme;
  return (
    <AppModalBox
      ref={props.forwardedRef}
      backdropColor={Theme.BLACK}
      style={[styles.box, props.modalContainerStyle]}
    >
      <AppText type={TextType.MSEMIBOLD} accessibilityRole="header" style={styles.title}>
        {props.title}
      </AppText>
      <View style={styles.line} />
      <AppText style={styles.description}>{props.description}</AppText>
      <View style={styles.buttons}>
        <BoxButton
          look="outlined"
          title={props.negativeButtonTitle}
          onPress={() => props.negativeOnPress()}
        />
        <BoxButton title={props.positiveButtonTitle} onPress={() => props.positiveOnPress()} />
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 480, minHeight: 200, maxHeight: '90%', borderRadius: 6 },
  title: { padding: 16, textAlign: 'center', color: Theme.BLACK },
  line: { height: 1, backgroundColor: Theme.PALEGREY },
  description: { flexShrink: 1, padding: 16, textAlign: 'center', color: Theme.TEXTCOLOR },
  buttons: { ...boxButtonRow, padding: 16, paddingTop: 4 },
});
