import { onPageMessage } from './pageMessages';
import type { PushMessage } from './pushTypes';

/**
 * Browsers have no such messages. For tests, a page of the same origin can post one: { type: 'korval:push',
 * event: 'background', data }.
 */
export function onBackgroundMessage(listener: (message: PushMessage) => Promise<void>): void {
  onPageMessage<Partial<PushMessage> & { type: string; event?: string }>('korval:push', (posted) => {
    if (posted.event !== 'background') return;
    void listener({ messageId: posted.messageId ?? '', data: posted.data ?? {}, isLocal: false });
  });
}
