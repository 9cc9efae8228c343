import type { Ref } from 'react';
import { useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { GlyphName } from '../../core/theme/glyphNames';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BottomSheet } from '../../ui/dialogs/BottomSheet';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import type { MessageRow } from './messageRows';

export interface MessageOption {
  name: string;
  icon: GlyphName;
  iconColor?: string;
  hideOption?: boolean;
  onPress: (message: MessageRow) => void;
  testID: string;
}

interface ChatMessageItemOptionsProps {
  forwardRef: Ref<ModalBoxHandle>;
  options: MessageOption[];
  chatItem: MessageRow | null;
}

/** The sheet with the actions for one message. */
export function ChatMessageItemOptions({ forwardRef, options, chatItem }: ChatMessageItemOptionsProps) {
  const box = useRef<ModalBoxHandle | null>(null);
  const chosen = useRef<MessageOption | null>(null);
  const attach = (handle: ModalBoxHandle | null) => {
    box.current = handle;
    if (typeof forwardRef === 'function') forwardRef(handle);
    else if (forwardRef) forwardRef.current = handle;
  };
  // Runs the chosen option once the sheet is closed, as it may open an alert or a screen.
  const act = () => {
    const option = chosen.current;
    chosen.current = null;
    if (option && chatItem) option.onPress(chatItem);
  };
  return (
    <BottomSheet ref={attach} onClosed={act} style={styles.sheet}>
      <View style={styles.header}>
        <AppText type={TextType.SEMIBOLD} accessibilityRole="header">
          {CurrentLanguage.Language.common.moreOptionsText}
        </AppText>
      </View>
      {options
        .filter(({ hideOption }) => !hideOption)
        .map((option) => (
          <Touchable
            key={option.name}
            onPress={() => {
              chosen.current = option;
              box.current?.close();
            }}
            testID={option.testID}
            style={styles.row}
          >
            <AppImage
              fontIcon
              renderOnlyIcon
              source={option.icon}
              size={20}
              tintColor={option.iconColor ?? CurrentTheme.Theme.TEXTCOLORSIX}
            />
            <AppText type={TextType.NORMAL}>{option.name}</AppText>
          </Touchable>
        ))}
    </BottomSheet>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  sheet: { minHeight: 200, justifyContent: 'flex-start' },
  header: { height: 50, justifyContent: 'center', paddingHorizontal: 20 },
  row: {
    height: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 20,
    borderTopWidth: 1,
    borderTopColor: Theme.PALEGREY,
  },
});
