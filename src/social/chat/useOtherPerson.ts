import { useEffect, useState } from 'react';
import { timeAgo } from '../../core/dates/timeAgo';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readTime } from '../../core/lib/readValues';
import { logFailure } from '../../models/logFailure';
import { chatTree } from './chatTree';
import type { Conversation } from './chatTypes';
import { onceConnected } from './onceConnected';

const MINUTE = 60_000;

/** `true` while the person is online, otherwise when they were last; null for somebody who never was. */
type Presence = true | number | null;

function statusOf(presence: Presence): string | undefined {
  if (presence === true) return CurrentLanguage.Language.chat.online;
  const since = readTime(presence);
  return since ? timeAgo(since) : undefined;
}

/** Whether the other person of a private chat types. `showStatus` gets when they were online. */
export function useOtherPerson(
  conversation: Conversation,
  conversationId: string,
  showStatus: (status: string) => void,
): { isTyping: boolean } {
  const { itemId, isTeam } = conversation;
  const [isTyping, setTyping] = useState(false);
  const [presence, setPresence] = useState<Presence>(null);

  useEffect(() => {
    if (isTeam) return;
    const logError = (error: unknown) => logFailure('ChatWindow', error);
    const listen = () => {
      const typing = chatTree.typingOf(conversationId, itemId);
      const ends = [
        typing.on('value', ({ value }) => setTyping(value === true), logError),
        chatTree.presenceOf(itemId).on<Presence>('value', ({ value }) => setPresence(value), logError),
      ];
      return () => {
        for (const end of ends) end();
      };
    };
    // The window itself shows that there is no connection.
    return onceConnected(listen, () => {});
  }, [conversationId, itemId, isTeam]);

  // Update the status every minute: "5 minutes ago" gets outdated.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a notification that leads here again has removed the status
  useEffect(() => {
    const show = () => {
      const status = statusOf(presence);
      if (status) showStatus(status);
    };
    show();
    if (typeof presence !== 'number') return;
    const timer = setInterval(show, MINUTE);
    return () => clearInterval(timer);
  }, [presence, conversation]);

  return { isTyping };
}
