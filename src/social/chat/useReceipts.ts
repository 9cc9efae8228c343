import { useRef } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { logFailure } from '../../models/logFailure';
import { appState } from '../../platform/appState';
import { chatTree } from './chatTree';
import { isVisible, type MessageRow, unreadKeys } from './messageRows';

/** Returns a function that marks messages as read, each of them once. */
export function useReceipts(conversationId: string, isInView: boolean) {
  const receipted = useRef(new Set<string>());
  return (rows: MessageRow[]) => {
    // Messages count as read only while this screen is in front and the app is active.
    if (!isInView || appState.current() !== 'active') return;
    const unread = unreadKeys(rows.filter(isVisible)).filter((key) => !receipted.current.has(key));
    if (unread.length === 0) return;
    const receipt = { userId: AppHelper.getAppUser().userId, seenOn: Date.now() };
    const records = chatTree.messagesOf(conversationId);
    const send = (paths: string[]) =>
      records.update(Object.fromEntries(paths.map((path) => [path, receipt])));
    const paths = unread.map((key) => {
      receipted.current.add(key);
      return `${key}/readBy/${records.push().key}`;
    });
    // One write for all, as each write makes every open window read its messages again. But a server that refuses
    // one of the receipts, such as that for a message just deleted, refuses them all.
    send(paths)
      .catch(() => Promise.all(paths.map((path) => send([path]))))
      .catch((error) => logFailure('ChatWindow', error));
  };
}
