import type { Ref } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton } from '../AppButton';
import { AppText, TextType } from '../AppText';
import { AppModalBox, type ModalBoxHandle } from './AppModalBox';

export interface AppConfirmationModalProps {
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

/** A question with two answers, which only its buttons end. */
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
        <AppButton
          buttonNeutral
          title={props.negativeButtonTitle}
          onPress={() => props.negativeOnPress()}
          containerStyle={[styles.button, styles.negative]}
          textStyle={{ color: Theme.PRIMARYCOLOR }}
        />
        <AppButton
          buttonNeutral
          title={props.positiveButtonTitle}
          onPress={() => props.positiveOnPress()}
          containerStyle={styles.button}
        />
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
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 16,
    padding: 16,
    paddingTop: 4,
  },
  button: { minWidth: 100, minHeight: 35, elevation: 0, shadowOpacity: 0 },
  negative: { backgroundColor: Theme.WHITE },
});
