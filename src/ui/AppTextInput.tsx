import type { ComponentProps } from 'react';
import { TextInput } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { LocalesHelper } from '../core/languages/LocalesHelper';
import { textTypeStyle } from './textStyles';
import { useFilteredText } from './useFilteredText';

interface AppTextInputProps extends ComponentProps<typeof TextInput> {
  /** What the field keeps of a text that is typed or pasted, such as its digits. */
  filter?: (text: string) => string;
}

/**
 * A text field in the app's font, with the text on the side where the app's language begins. Codes and
 * amounts bring their own `textAlign`.
 */
export function AppTextInput({ style, filter, ...props }: AppTextInputProps) {
  const filtered = useFilteredText(props, filter);
  return (
    <TextInput
      allowFontScaling={AppHelper.allowFontScaling}
      {...props}
      {...filtered}
      style={[textTypeStyle(), { textAlign: LocalesHelper.isRTL() ? 'right' : 'left' }, style]}
    />
  );
}
