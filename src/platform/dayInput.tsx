import DateTimePicker from '@react-native-community/datetimepicker';
import { useEffect, useRef, useState } from 'react';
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

export function DayInput(props: DayInputProps) {
  const newest = useRef(props);
  useEffect(() => {
    newest.current = props;
  });
  // Always the same handlers: Android's dialog jumps back to the first day whenever it gets others.
  // Seen with @react-native-community/datetimepicker 9.2.
  const [handlers] = useState(() => ({
    onValueChange: (_: unknown, day: Date) => newest.current.onChange(day),
    onDismiss: () => newest.current.onDismiss?.(),
  }));
  return (
    <DateTimePicker
      mode="date"
      display={isDayInputDialog ? 'default' : 'inline'}
      themeVariant="light"
      value={props.value}
      minimumDate={props.minimum}
      maximumDate={props.maximum}
      accessibilityLabel={props.label}
      {...handlers}
    />
  );
}
