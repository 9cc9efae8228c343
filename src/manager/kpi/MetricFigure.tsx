import type { StyleProp, TextStyle } from 'react-native';
import { AppText, TextType } from '../../ui/AppText';
import { textTypeStyle } from '../../ui/textStyles';

interface MetricFigureProps {
  value: number | string | null | undefined;
  type?: TextType;
  style?: StyleProp<TextStyle>;
}

/** A result in its column. Long ones are written smaller: if cut off, they would look like other numbers. */
export function MetricFigure({ value, type, style }: MetricFigureProps) {
  const { length } = String(value ?? '');
  return (
    <AppText
      type={type}
      numberOfLines={2}
      // The columns, too, grow only this much with the system's text size.
      maxFontSizeMultiplier={length > 3 ? 1.3 : undefined}
      style={[style, length > 6 && { fontSize: textTypeStyle(TextType.XSNORMAL).fontSize }]}
    >
      {value}
    </AppText>
  );
}
