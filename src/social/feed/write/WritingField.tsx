import type { ComponentProps } from 'react';
import type { TextInput } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { showFailure } from '../../../core/showFailure';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { GrowingField } from '../../../ui/GrowingField';
import { useMaxLength } from '../../../ui/useMaxLength';

/** The server accepts no longer texts. */
const MAX_LENGTH = 3000;

interface WritingFieldProps extends ComponentProps<typeof TextInput> {
  value: string;
  onChangeText: (text: string) => void;
}

/** Where people write posts and comments. */
export function WritingField({ style, onChangeText, ...props }: WritingFieldProps) {
  const maxLength = useMaxLength(MAX_LENGTH, props.value);
  return (
    <GrowingField
      autoCorrect
      maxLength={maxLength}
      placeholderTextColor={CurrentTheme.Theme.TEXTCOLORTWO}
      selectionColor={CurrentTheme.Theme.ACCENTCOLOR}
      underlineColorAndroid="transparent"
      accessibilityLabel={props.placeholder}
      {...props}
      onChangeText={(text) => {
        // The field cuts off the end of a pasted text that is too long: tell the author.
        if (text.length >= MAX_LENGTH && props.value.length < MAX_LENGTH) {
          const count = MAX_LENGTH.toLocaleString('en-GB');
          showFailure(fillTerms(CurrentLanguage.Language.buzz.textIsFull, { count }));
        }
        onChangeText(text);
      }}
      style={[styles.field, style]}
    />
  );
}

const styles = AppStyleSheet.create({
  field: {
    padding: 0,
    textAlignVertical: 'top',
    color: CurrentTheme.Theme.TEXTCOLOR,
  },
});
