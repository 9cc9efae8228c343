import { type ComponentRef, type RefObject, useRef, useState } from 'react';
import { type TextInput, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { isComputer } from '../../platform/isComputer';
import { GrowingField } from '../../ui/GrowingField';
import { AppImage } from '../../ui/pictures/AppImage';
import { sendOnEnter } from '../../ui/sendOnEnter';
import { useCorrectedSend } from '../../ui/useCorrectedSend';

interface ClassChatInputProps {
  /** The unsent text. The caller keeps it, as the sheet around the field may close at any moment. */
  draft: RefObject<string>;
  onSend: (text: string) => void;
  /** Called on each press of the send button, even if there was nothing to send. */
  onPressed?: () => void;
  isDisabled?: boolean;
}

/** A field that grows with its text, and the send button, which sends no blank text. */
export function ClassChatInput({ draft, onSend, onPressed, isDisabled = false }: ClassChatInputProps) {
  const [text, setText] = useState(draft.current);
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const { chat, common } = CurrentLanguage.Language;

  const write = (next: string) => {
    draft.current = next;
    setText(next);
  };
  const send = () => {
    // The chat may have been blocked while somebody was writing.
    if (isDisabled) return;
    if (text.trim()) {
      onSend(text);
      write('');
    }
    onPressed?.();
    // On phones, close the keyboard.
    if (isComputer()) field.current?.focus();
    else field.current?.blur();
  };
  const sendCorrected = useCorrectedSend(field, send);
  return (
    <View style={styles.row}>
      <GrowingField
        ref={field}
        value={text}
        onChangeText={write}
        onKeyPress={sendOnEnter(send)}
        editable={!isDisabled}
        placeholder={chat.privateChatPlaceholder}
        placeholderTextColor={Theme.NEUTRALCOLOR}
        accessibilityLabel={chat.privateChatPlaceholder}
        underlineColorAndroid="transparent"
        testID="class-chat-text"
        style={styles.field}
      />
      <AppImage
        fontIcon
        directionSense
        source={ImageAssets.sendSVG}
        size={24}
        tintColor={text.trim() ? Theme.PRIMARYCOLOR : Theme.NEUTRALCOLOR}
        disabled={isDisabled}
        onPress={sendCorrected}
        accessibilityLabel={common.send}
        testID="class-chat-send"
        containerStyle={styles.button}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'flex-end' },
  field: {
    flex: 1,
    minHeight: 44,
    maxHeight: 120,
    paddingHorizontal: 14,
    paddingTop: 12,
    paddingBottom: 12,
    borderRadius: 22,
    color: Theme.TEXTCOLOR,
    backgroundColor: Theme.CHATINPUTBG,
  },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
