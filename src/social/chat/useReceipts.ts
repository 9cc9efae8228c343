import { useRef } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { logFailure } from '../../models/logFailure';
import { appState } from '../../platform/appState';
import { chatTree } from './chatTree';
import { isVisible, type MessageRow, unreadKeys } from './messageRows';

/** Returns a function that marks messages as read. Pass it only messages that are up to date. */
export function useReceipts(conversationId: string, isInView: boolean) {
  /** Messages whose receipts are on their way, or were refused. */
  const receipted = useRef(new Set<string>());
  return (rows: MessageRow[]) => {
    // Messages count as read only while this screen is in front and the app is active.
    if (!isInView || appState.current() !== 'active') return;
    const unread = unreadKeys(rows.filter(isVisible)).filter((key) => !receipted.current.has(key));
    if (unread.length === 0) return;
    const receipt = { userId: AppHelper.getAppUser().userId, seenOn: Date.now() };
    const records = chatTree.messagesOf(conversationId);
    const send = async (keys: string[]) => {
      const paths = keys.map((key) => `${key}/readBy/${records.push().key}`);
      await records.update(Object.fromEntries(paths.map((path) => [path, receipt])));
      // A sender who got no reply writes the message again, without its receipts: it then needs a new one.
      for (const key of keys) receipted.current.delete(key);
    };
    for (const key of unread) receipted.current.add(key);
    // One write for all, as each write makes every open window read its messages again. But a server that refuses
    // one of the receipts, such as that for a message just deleted, refuses them all.
    send(unread)
      .catch(() => Promise.all(unread.map((key) => send([key]))))
      .catch((error) => logFailure('ChatWindow', error));
  };
}
