import { useState } from 'react';
import { View } from 'react-native';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontFamily } from '../../core/theme/fonts';
import { DayInput, isDayInputDialog } from '../../platform/dayInput';
import { AppButton } from '../AppButton';
import { AppText, TextType } from '../AppText';
import { ModalLayer } from './ModalLayer';

interface DatePickerModalProps {
  isVisible: boolean;
  /** The day that is picked at first. Without it, that is today or the nearest day allowed. */
  value?: Date | null;
  /** The first and the last day that may be picked. */
  minimumDate?: Date;
  maximumDate?: Date;
  onConfirm: (day: Date) => void;
  onCancel: () => void;
}

function within(day: Date, { minimumDate, maximumDate }: DatePickerModalProps): Date {
  if (maximumDate && day > maximumDate) return maximumDate;
  return minimumDate && day < minimumDate ? minimumDate : day;
}

function Choice(props: DatePickerModalProps) {
  const { minimumDate, maximumDate, onConfirm, onCancel } = props;
  const [day, setDay] = useState<Date | null>(() => within(props.value ?? new Date(), props));
  const [opened] = useState(day!);
  const { common, module } = CurrentLanguage.Language;
  // A picked day comes with a time of day, which may be outside the limits on the first and the last day
  // allowed.
  const confirm = (picked: Date) => onConfirm(within(picked, props));
  const input = (
    <DayInput
      label={common.selectDate}
      fontFamily={FontFamily.NORMAL}
      value={isDayInputDialog ? opened : (day ?? opened)}
      minimum={minimumDate}
      maximum={maximumDate}
      onChange={isDayInputDialog ? (picked) => picked && confirm(picked) : setDay}
      onDismiss={onCancel}
    />
  );
  if (isDayInputDialog) return input;
  return (
    <View style={styles.choice}>
      <AppText type={TextType.BOLD} accessibilityRole="header">
        {common.selectDate}
      </AppText>
      {input}
      <View style={styles.buttons}>
        <AppButton
          buttonNeutral
          title={module.cancelText}
          containerStyle={styles.cancel}
          textStyle={styles.cancelText}
          onPress={onCancel}
        />
        <AppButton buttonNeutral title={common.confirm} disabled={!day} onPress={() => day && confirm(day)} />
      </View>
    </View>
  );
}

/** Asks for one day. */
export function DatePickerModal(props: DatePickerModalProps) {
  const { isVisible, onCancel } = props;
  useAppEvent('screen:makeRoom', () => isVisible && onCancel());
  if (isDayInputDialog) return isVisible ? <Choice {...props} /> : null;
  return (
    <ModalLayer
      isVisible={isVisible}
      backdropColor={CurrentTheme.Theme.BLACK}
      backdropOpacity={0.5}
      onBackPress={onCancel}
      onBackdropPress={onCancel}
      style={styles.box}
    >
      <Choice {...props} />
    </ModalLayer>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: {
    width: '90%',
    maxWidth: 360,
    borderRadius: 12,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW2,
    shadowOffset: { width: 0, height: 0 },
    shadowRadius: 3,
    shadowOpacity: 1,
    elevation: 8,
  },
  choice: { padding: 20, gap: 16 },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8 },
  cancel: { backgroundColor: Theme.WHITE, shadowOpacity: 0, elevation: 0 },
  cancelText: { color: Theme.PRIMARYCOLOR },
});
