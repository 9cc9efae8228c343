import { createCallLog, type RecordedCall } from './callLog';

interface SupportChatUser {
  firstName?: string;
  lastName?: string;
  email?: string;
}

interface SupportChat {
  /** Whether the vendor's client is part of this build. */
  readonly isAvailable: boolean;
  readonly calls: readonly RecordedCall[];
  start(settings: { appId: string; appKey: string; domain: string; allowsGallery: boolean }): void;
  setUser(user: SupportChatUser): void;
  setUserProperties(properties: Record<string, string>): void;
  setNotices(options: { isHighPriority: boolean; hasSound: boolean }): void;
  setPushToken(token: string): void;
  getRestoreId(): Promise<string | null>;
  identifyUser(externalId: string, restoreId: string | null): void;
  /** False when nothing could be opened. */
  showConversations(tags: string[]): boolean;
  resetUser(): void;
}

const log = createCallLog();

/** The vendor's client is not part of this build: nothing opens, and calls are only remembered. */
export const supportChat: SupportChat = {
  isAvailable: false,
  calls: log.calls,
  // `appKey` is left out: recorded calls must not contain it.
  start: ({ domain, allowsGallery }) => log.record('start', { domain, allowsGallery }),
  setUser: (user) => log.record('setUser', user),
  setUserProperties: (properties) => log.record('setUserProperties', properties),
  setNotices: (options) => log.record('setNotices', options),
  setPushToken: () => log.record('setPushToken'),
  getRestoreId: async () => null,
  identifyUser: (externalId, restoreId) => log.record('identifyUser', externalId, restoreId),
  showConversations: (tags) => {
    log.record('showConversations', tags);
    return false;
  },
  resetUser: () => log.record('resetUser'),
};
