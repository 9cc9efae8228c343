import { AppHelper } from '../../core/AppHelper';
import { readList } from '../../core/lib/readValues';
import type { AppUser } from '../../core/session/types';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { buildSettings } from '../../platform/buildSettings';
import { supportChat } from '../../platform/supportChat';

const ChannelTags = { ChatWithUs: 'common', RAIFEIR: 'raifeir', KorvalBot: 'wulvane' } as const;

/** The chat with the platform's support. */
export const FreshChatHelper = {
  ChannelTags,
  appUser: null as AppUser | null,
  fcmToken: null as string | null,

  async initializeFreshChat(appUser: AppUser | null, fcmToken: string | null = null): Promise<void> {
    if (!appUser) throw new Error('AppUser not available in Freshchat');
    supportChat.start({
      appId: buildSettings.SUPPORT_CHAT_APP_ID,
      appKey: buildSettings.SUPPORT_CHAT_APP_KEY,
      domain: buildSettings.SUPPORT_CHAT_DOMAIN,
      allowsGallery: true,
    });
    await FreshChatHelper.initializeFreshChatUser(appUser, fcmToken);
  },

  async initializeFreshChatUser(appUser: AppUser, fcmToken: string | null): Promise<void> {
    Object.assign(FreshChatHelper, { appUser, fcmToken });
    const { firstName, lastName, email, clientSegment, dbPointer } = appUser;
    supportChat.setUser({ firstName, lastName, email });
    supportChat.setUserProperties({ clientSegment, company: dbPointer });
    FreshChatHelper.setNotificationConfig();
    FreshChatHelper.updateToken();
    await FreshChatHelper.retrieveConversations();
  },

  /** Restores conversations with support from another device or an earlier installation. */
  async retrieveConversations(): Promise<void> {
    const user = FreshChatHelper.appUser;
    if (!user) return;
    const restoreId = await supportChat.getRestoreId();
    supportChat.identifyUser(`${user.userName}-${user.dbPointer}`, restoreId);
  },

  getTags(): string[] {
    const isRaifeir = AppHelper.isRaifeir() || AppHelper.isRaifeirProd() || AppHelper.isRaifeirStore();
    return [isRaifeir ? ChannelTags.RAIFEIR : ChannelTags.ChatWithUs, ChannelTags.KorvalBot];
  },

  /** False when the chat could not be opened. */
  showConversationsList: (): boolean =>
    FreshChatHelper.appUser !== null && supportChat.showConversations(FreshChatHelper.getTags()),

  setNotificationConfig: () => supportChat.setNotices({ isHighPriority: true, hasSound: false }),

  updateToken() {
    const { appUser, fcmToken } = FreshChatHelper;
    if (appUser && fcmToken) supportChat.setPushToken(fcmToken);
  },

  isChatSupportEnabledForUserContext(): boolean {
    const { isChatSupportEnabled, getApplicableContextsForChatSupport } = ApplicationSettingsHelper;
    const contexts = readList(getApplicableContextsForChatSupport);
    if (!isChatSupportEnabled || contexts.length === 0) return isChatSupportEnabled;
    const allowed: number[] = AppHelper.getAppUser()?.allowedContexts ?? [];
    return contexts.some((context) => allowed.includes(context));
  },

  logout() {
    if (FreshChatHelper.appUser) supportChat.resetUser();
  },
};
