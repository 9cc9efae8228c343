import DateTimePicker from '@react-native-community/datetimepicker';
import { Platform } from 'react-native';

export interface DayInputProps {
  value: Date;
  minimum?: Date;
  maximum?: Date;
  /** Called with null while no valid day is entered. */
  onChange: (day: Date | null) => void;
  /** Called when the user cancels the dialog; only where `isDayInputDialog` is true. */
  onDismiss?: () => void;
  /** Name for screen readers. */
  label: string;
  /** The text's font. Only browsers use it. */
  fontFamily?: string;
}

/** Android's input is a system dialog with its own buttons, which opens as soon as it is rendered. */
export const isDayInputDialog = Platform.OS === 'android';

export const DayInput = ({ value, minimum, maximum, onChange, onDismiss, label }: DayInputProps) => (
  <DateTimePicker
    mode="date"
    display={isDayInputDialog ? 'default' : 'inline'}
    themeVariant="light"
    value={value}
    minimumDate={minimum}
    maximumDate={maximum}
    onValueChange={(_, day) => onChange(day)}
    onDismiss={onDismiss}
    accessibilityLabel={label}
  />
);
