import DateTimePicker from '@react-native-community/datetimepicker';
import { Platform } from 'react-native';

export interface DayInputProps {
  value: Date;
  minimum?: Date;
  maximum?: Date;
  /** Null while nothing valid is entered. */
  onChange: (day: Date | null) => void;
  /** Only where the input is a dialog. */
  onDismiss?: () => void;
  /** What a screen reader calls it. */
  label: string;
  /** The face of its text, where the system has no say in it. */
  fontFamily?: string;
}

/** Android has a dialog of its own, which opens with the input and has its own buttons. */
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
