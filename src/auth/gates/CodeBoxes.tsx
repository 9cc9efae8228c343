import { type ComponentRef, useRef } from 'react';
import type { TextInput } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { onlyDigits } from '../../core/lib/plainDigits';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { AppTextInput } from '../../ui/AppTextInput';
import { LeftToRightRow } from '../../ui/LeftToRightRow';
import { textTypeStyle } from '../../ui/textStyles';
import { gateStyles } from './gateStyles';
import { spreadCode } from './spreadCode';

interface CodeBoxesProps {
  /** One text for each box. */
  code: string[];
  onChange: (text: string, index: number) => void;
  isDisabled: boolean;
}

/** A one-time code, one character a box. */
export function CodeBoxes({ code, onChange, isDisabled }: CodeBoxesProps) {
  const boxes = useRef<(ComponentRef<typeof TextInput> | null)[]>([]);

  const handleChange = (text: string, index: number) => {
    const next = spreadCode(code, index, onlyDigits(text));
    let lastChanged = index;
    next.forEach((box, at) => {
      if (box === code[at]) return;
      onChange(box, at);
      lastChanged = at;
    });
    if (next[index] === '') return;
    const following = boxes.current[lastChanged + 1];
    if (following) following.focus();
    else boxes.current[index]?.blur();
  };

  return (
    <LeftToRightRow style={styles.row}>
      {code.map((text, index) => (
        <AppTextInput
          key={index}
          ref={(box) => {
            boxes.current[index] = box;
          }}
          value={text}
          onChangeText={(typed) => handleChange(typed, index)}
          onKeyPress={({ nativeEvent }) => {
            if (nativeEvent.key === 'Backspace' && text === '') boxes.current[index - 1]?.focus();
          }}
          onSubmitEditing={() => boxes.current[index + 1]?.focus()}
          submitBehavior="submit"
          returnKeyType="next"
          editable={!isDisabled}
          autoFocus={index === 0}
          selectTextOnFocus
          keyboardType="number-pad"
          textContentType="oneTimeCode"
          autoComplete="one-time-code"
          accessibilityLabel={`${CurrentLanguage.Language.login.oneTimePasswordText} ${index + 1}/${code.length}`}
          testID={`otp-box-${index + 1}`}
          style={[textTypeStyle('XLBOLD'), gateStyles.box, styles.box]}
        />
      ))}
    </LeftToRightRow>
  );
}

const styles = AppStyleSheet.create({
  row: { justifyContent: 'center', gap: 10 },
  box: { flex: 1, minWidth: 0, maxWidth: 56, height: 56, textAlign: 'center' },
});
