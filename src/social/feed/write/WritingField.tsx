import type { ComponentProps } from 'react';
import { TextInput } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { LocalesHelper } from '../../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { FontFamily, FontSizes } from '../../../core/theme/fonts';

/** What the server takes. */
const LONGEST = 3000;

/** Where people write posts and comments; it grows with the text. */
export const WritingField = ({ style, ...props }: ComponentProps<typeof TextInput>) => (
  <TextInput
    multiline
    autoCorrect
    maxLength={LONGEST}
    allowFontScaling={AppHelper.allowFontScaling}
    placeholderTextColor={CurrentTheme.Theme.TEXTCOLORTWO}
    selectionColor={CurrentTheme.Theme.ACCENTCOLOR}
    underlineColorAndroid="transparent"
    accessibilityLabel={props.placeholder}
    {...props}
    style={[styles.field, { textAlign: LocalesHelper.isRTL() ? 'right' : 'left' }, style]}
  />
);

const styles = AppStyleSheet.create({
  field: {
    padding: 0,
    fontFamily: FontFamily.NORMAL,
    fontSize: FontSizes.NORMAL,
    textAlignVertical: 'top',
    color: CurrentTheme.Theme.TEXTCOLOR,
    // Browsers grow no field by themselves.
    ...({ outlineStyle: 'none', fieldSizing: 'content' } as object),
  },
});
