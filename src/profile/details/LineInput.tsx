import type { ReactNode } from 'react';
import { type TextInputProps, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { AppTextInput } from '../../ui/AppTextInput';
import { textTypeStyle } from '../../ui/textStyles';

interface LineInputProps extends Omit<TextInputProps, 'style'> {
  label: string;
  isBold?: boolean;
  lineColor?: string;
  /** Greys the field out, because nobody can change it. */
  isFaded?: boolean;
  /** Shown at the end of the line. */
  end?: ReactNode;
}

/** A text field on a thin line, with its label above. */
export function LineInput({ label, isBold, lineColor, isFaded = false, end, ...input }: LineInputProps) {
  const { Theme } = CurrentTheme;
  return (
    <View style={[styles.block, { borderColor: lineColor ?? Theme.GREY12 }]}>
      <View aria-disabled={isFaded || undefined} style={[styles.texts, isFaded && styles.faded]}>
        <AppText type={isBold ? TextType.XSBOLD : TextType.XSNORMAL} style={styles.label}>
          {label}
        </AppText>
        <AppTextInput
          selectionColor={AppHelper.textInputSelectionColor}
          underlineColorAndroid="transparent"
          selectTextOnFocus={false}
          clearButtonMode="never"
          accessibilityLabel={label}
          {...input}
          style={[isBold && textTypeStyle(TextType.BOLD), styles.input]}
        />
      </View>
      {end}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  block: { flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1 },
  texts: { flex: 1, minWidth: 0 },
  faded: { opacity: 0.5 },
  label: { color: Theme.TEXTCOLORTWO },
  input: {
    width: '100%',
    minHeight: 40,
    paddingVertical: 6,
    paddingHorizontal: 0,
    color: Theme.TEXTCOLOR,
    ...({ outlineStyle: 'none' } as object),
  },
});
