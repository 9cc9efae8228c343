import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert, showSnackbar } from '../../core/notices';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { clipboard } from '../../platform/clipboard';
import type { MessageOption } from './ChatMessageItemOptions';
import { isUnsent, type MessageRow } from './messageRows';

interface Actions {
  onForwardMessage: (message: MessageRow) => void;
  onDeleteMessage: (message: MessageRow) => void;
}

async function copy({ text }: MessageRow) {
  const { messageCopiedText } = CurrentLanguage.Language.common;
  if (await clipboard.copy(text)) {
    showSnackbar({ text: messageCopiedText, backgroundColor: CurrentTheme.Theme.NEUTRALCOLOR });
  }
}

function confirmDeletion(onPress: () => void) {
  const { common } = CurrentLanguage.Language;
  showAlert({
    title: common.alert.deleteConfirmationText,
    message: common.deleteMessageText,
    buttons: [{ text: common.noText }, { text: common.yesText, style: 'cancel', onPress }],
  });
}

/** What one may do with a message: delete one's own, and forward what has reached the server. */
export function messageOptions(message: MessageRow, actions: Actions): MessageOption[] {
  const { chat, common } = CurrentLanguage.Language;
  return [
    {
      name: chat.copyText,
      icon: 'copy',
      onPress: copy,
      hideOption: message.type !== 'text',
      testID: 'message-copy',
    },
    {
      name: chat.forwardMessage,
      icon: 'forward',
      onPress: actions.onForwardMessage,
      hideOption: isUnsent(message),
      testID: 'message-forward',
    },
    {
      name: common.deleteText,
      icon: 'trash',
      onPress: (own) => confirmDeletion(() => actions.onDeleteMessage(own)),
      hideOption: message.userId !== AppHelper.getAppUser().userId,
      testID: 'message-delete',
    },
  ];
}
