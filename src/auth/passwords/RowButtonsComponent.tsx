import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';

interface RowButtonsProps {
  onSubmit: () => void;
  onCancel: () => void;
  positiveButtonTitle: string;
  negativeButtonTitle: string;
  isDisabled: boolean;
}

/** The buttons of the form for a new password: go on, or go back. */
export const RowButtonsComponent = (props: RowButtonsProps) => (
  <View style={styles.row}>
    <AppButton
      buttonNeutral
      numberOfLines={2}
      type={props.isDisabled ? ButtonTypes.INFO : ButtonTypes.SUCCESS}
      textType={TextType.BOLD}
      title={props.positiveButtonTitle}
      onPress={props.onSubmit}
      disabled={props.isDisabled}
      containerStyle={styles.button}
      touchableStyle={styles.area}
      testID="new-password-submit"
    />
    <AppButton
      buttonNeutral
      numberOfLines={2}
      type={ButtonTypes.ALERT}
      title={props.negativeButtonTitle}
      onPress={props.onCancel}
      containerStyle={styles.button}
      touchableStyle={styles.area}
      testID="new-password-back"
    />
  </View>
);

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', gap: 12, marginTop: 4 },
  area: { flex: 1 },
  button: { height: 50, borderRadius: 10, paddingHorizontal: 8 },
});
