import type { ComponentProps } from 'react';
import { TextInput } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { LocalesHelper } from '../core/languages/LocalesHelper';
import { textTypeStyle } from './textStyles';

/**
 * A text field with the app's letters that begins where its language does. Codes and amounts bring their own
 * `textAlign`.
 */
export const AppTextInput = ({ style, ...props }: ComponentProps<typeof TextInput>) => (
  <TextInput
    allowFontScaling={AppHelper.allowFontScaling}
    {...props}
    style={[textTypeStyle(), { textAlign: LocalesHelper.isRTL() ? 'right' : 'left' }, style]}
  />
);
