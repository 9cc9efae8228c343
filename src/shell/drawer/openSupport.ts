import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { messenger } from '../../platform/messenger';
import { FreshChatHelper } from '../session/FreshChatHelper';
import { IntercomHelper } from '../session/IntercomHelper';

const showChatUnavailable = () => showSnackbar({ text: CurrentLanguage.Language.drawer.chatUnavailable });

/** Opens the organisation's support. An app that hosts this one has its own. */
export function openHelp() {
  if (AppHelper.isInAppIntegration()) return;
  if (messenger.isAvailable) void IntercomHelper.showConversationsList();
  else showChatUnavailable();
}

export function openSupportChat() {
  if (!FreshChatHelper.showConversationsList()) showChatUnavailable();
}
