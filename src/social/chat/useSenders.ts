import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { logFailure } from '../../models/logFailure';
import { useOnReconnect } from '../../ui/useOnReconnect';
import type { ChatUser } from './chatTypes';
import { unknownSenders } from './messageRows';
import { fetchFormerMembers } from './requests';

/**
 * `people`, and the senders who aren't among them any more. If their names could not be loaded, the next message asks
 * for them again, and so does the next connection.
 */
export function useSenders(people: ChatUser[], senders: number[]): ChatUser[] {
  const [formerMembers, setFormerMembers] = useState<ChatUser[]>([]);
  const users = useMemo(() => [...people, ...formerMembers], [people, formerMembers]);
  const missing = useMemo(() => unknownSenders(senders, users), [senders, users]);
  /** Whose names are on their way, or unknown to the server. */
  const asked = useRef(new Set<string>());
  const ask = useEffectEvent(async () => {
    const strangers = missing.filter((id) => !asked.current.has(id));
    for (const id of strangers) asked.current.add(id);
    const found = await fetchFormerMembers(strangers).catch((error) => {
      for (const id of strangers) asked.current.delete(id);
      throw error;
    });
    if (found.length > 0) setFormerMembers((held) => [...held, ...found]);
  });
  const askForNames = () => void ask().catch((error) => logFailure('useSenders', error));
  useOnReconnect(() => {
    // Requests from before the interruption may never get a reply.
    asked.current.clear();
    askForNames();
  });
  const written = senders.join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each message asks again, but not each mark on one
  useEffect(askForNames, [written, people]);
  return users;
}
