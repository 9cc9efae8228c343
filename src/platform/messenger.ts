import { createCallLog, type RecordedCall } from './callLog';

export interface Messenger {
  /** Whether the vendor's client is part of this build. */
  readonly isAvailable: boolean;
  readonly calls: readonly RecordedCall[];
  register(user: { userId: string; email?: string; name?: string }): Promise<void>;
  updateUser(user: { email?: string; name?: string; attributes: Record<string, string> }): Promise<void>;
  setPushToken(token: string): Promise<void>;
  /** False when nothing could be opened. */
  open(): Promise<boolean>;
  logout(): Promise<void>;
}

const log = createCallLog();

/** The vendor's client is not part of this build: nothing opens, and calls are only remembered. */
export const messenger: Messenger = {
  isAvailable: false,
  calls: log.calls,
  register: async (user) => log.record('register', user),
  updateUser: async (user) => log.record('updateUser', user),
  setPushToken: async () => log.record('setPushToken'),
  open: async () => {
    log.record('open');
    return false;
  },
  logout: async () => log.record('logout'),
};
