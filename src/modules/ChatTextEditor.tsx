import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import type { ShareData } from '../models/buzz/buzzTypes';
import { AppSharePreviewView } from '../social/AppSharePreviewView';
import { AppButton } from '../ui/AppButton';
import { GrowingField } from '../ui/GrowingField';

interface ChatTextEditorProps {
  shareConfig: Partial<ShareData>;
  /** Instead of the usual text. */
  initialText?: string;
  onNext: (text: string) => void;
}

/** Edits the message that goes with a module or content item shared in a chat. */
export function ChatTextEditor({ shareConfig, initialText, onNext }: ChatTextEditorProps) {
  const { postContent = '', metaData } = shareConfig;
  const [text, setText] = useState(initialText ?? postContent);
  const { title, description, thumbnail } = metaData?.contextMeta ?? {};
  const { common } = CurrentLanguage.Language;
  return (
    <View style={styles.editor}>
      <View style={styles.row}>
        <GrowingField
          autoFocus
          value={text}
          onChangeText={setText}
          autoCapitalize="sentences"
          returnKeyType="next"
          placeholder={common.description}
          placeholderTextColor={CurrentTheme.Theme.TEXTCOLORTWO}
          accessibilityLabel={common.description}
          style={styles.input}
          testID="share-chat-text"
        />
        <AppButton
          buttonNeutral
          title={common.next}
          onPress={() => onNext(text.trim() ? text : postContent)}
          containerStyle={styles.next}
          testID="share-chat-next"
        />
      </View>
      <AppSharePreviewView title={title} description={description} thumbnail={thumbnail} />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  editor: { alignSelf: 'center', width: '100%', maxWidth: 500, gap: 12, paddingHorizontal: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  input: {
    flex: 1,
    minHeight: 44,
    maxHeight: 120,
    padding: 10,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.BORDER,
    textAlignVertical: 'top',
    color: Theme.TEXTCOLOR,
  },
  next: { width: 100, elevation: 0, shadowOpacity: 0 },
});
