import { AppHelper } from '../../core/AppHelper';
import { push } from '../../platform/push';
import { FreshChatHelper } from './FreshChatHelper';
import type { SessionService } from './sessionServices';

export const supportChatService: SessionService = {
  isAvailable: FreshChatHelper.isChatSupportEnabledForUserContext,
  start: async () => {
    // Without a push token the chat works, too, but sends no notifications.
    const token = await push.getToken().catch(() => '');
    await FreshChatHelper.initializeFreshChat(AppHelper.getAppUser(), token);
  },
  end: FreshChatHelper.logout,
};
