import type { ComponentProps } from 'react';
import { TextInput } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { LocalesHelper } from '../core/languages/LocalesHelper';

/** A text field that begins where the app's language does. Codes and amounts bring their own `textAlign`. */
export const AppTextInput = ({ style, ...props }: ComponentProps<typeof TextInput>) => (
  <TextInput
    allowFontScaling={AppHelper.allowFontScaling}
    {...props}
    style={[{ textAlign: LocalesHelper.isRTL() ? 'right' : 'left' }, style]}
  />
);
