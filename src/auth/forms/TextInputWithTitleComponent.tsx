import { type ComponentProps, type ComponentRef, type ReactNode, type Ref, useState } from 'react';
import { type TextInput, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { AppTextInput } from '../../ui/AppTextInput';
import { TestAutomationHelper } from '../../ui/automation';
import { textTypeStyle } from '../../ui/textStyles';
import { undoSmartPunctuation } from '../../ui/undoSmartPunctuation';

export type InputHandle = ComponentRef<typeof TextInput>;

const MAX_LENGTH = 150;

type PassedOn =
  | 'autoCapitalize'
  | 'autoComplete'
  | 'filter'
  | 'keyboardType'
  | 'maxLength'
  | 'placeholder'
  | 'returnKeyType'
  | 'selectTextOnFocus'
  | 'submitBehavior'
  | 'testID';

export interface TextInputWithTitleProps extends Pick<ComponentProps<typeof AppTextInput>, PassedOn> {
  title: string;
  titleType?: TextType;
  inputValue: string;
  onChangeInputText: (text: string) => void;
  onSubmit?: () => void;
  editable?: boolean;
  /** Hides what is typed. */
  isPassword?: boolean;
  setInputRef?: Ref<InputHandle>;
  /** The title is on a dark background. */
  isOnDark?: boolean;
  isRequired?: boolean;
  /** Shown inside the field, at its end. */
  end?: ReactNode;
}

/** A text field of one line, with its title above it. */
export function TextInputWithTitleComponent({
  title,
  titleType = TextType.MEDIUM,
  inputValue,
  onChangeInputText,
  onSubmit,
  editable = true,
  isPassword = false,
  setInputRef,
  isOnDark = false,
  isRequired = false,
  end,
  ...input
}: TextInputWithTitleProps) {
  const [isFocused, setFocused] = useState(false);
  const { Theme } = CurrentTheme;
  return (
    <View style={styles.block}>
      <AppText type={titleType} style={{ color: isOnDark ? Theme.WHITE : Theme.TEXTCOLORFOUR }}>
        {title}
        {isRequired && (
          <AppText trimSpaces={false} style={{ color: Theme.RED }}>
            {' *'}
          </AppText>
        )}
      </AppText>
      <View style={styles.row}>
        <AppTextInput
          ref={setInputRef}
          value={inputValue}
          // In hidden texts, iPhones insert no smart punctuation.
          onChangeText={(text) => onChangeInputText(isPassword ? text : undoSmartPunctuation(text))}
          onSubmitEditing={onSubmit}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          editable={editable}
          secureTextEntry={isPassword}
          maxLength={MAX_LENGTH}
          autoCorrect={false}
          autoCapitalize="none"
          spellCheck={false}
          returnKeyType="next"
          selectionColor={AppHelper.textInputSelectionColor}
          placeholderTextColor={Theme.GREY16}
          underlineColorAndroid="transparent"
          keyboardAppearance="light"
          accessible={TestAutomationHelper.enableAccessibilityTesting || undefined}
          accessibilityLabel={title}
          {...input}
          style={[
            textTypeStyle('MNORMAL'),
            styles.input,
            end ? styles.inputWithEnd : undefined,
            isFocused && { borderColor: Theme.PRIMARYCOLOR },
          ]}
        />
        {end && <View style={styles.end}>{end}</View>}
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  block: { gap: 6 },
  row: { justifyContent: 'center' },
  input: {
    height: 50,
    paddingHorizontal: 14,
    color: Theme.TEXTCOLOR,
    backgroundColor: Theme.WHITE,
    borderWidth: 1.5,
    borderColor: Theme.GREY12,
    borderRadius: 10,
    // The coloured border already shows the focus; browsers would draw an outline around it.
    ...({ outlineStyle: 'none' } as object),
  },
  inputWithEnd: { paddingEnd: 50 },
  end: { position: 'absolute', end: 4 },
});
