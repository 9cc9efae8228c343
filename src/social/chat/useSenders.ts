import { useEffect, useEffectEvent, useMemo, useState } from 'react';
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
  const ask = useEffectEvent(async () => {
    const found = await fetchFormerMembers(missing);
    // Somebody whom the server doesn't know stays without a name, and isn't asked for again.
    const nameless = unknownSenders(missing, found).map((userId) => ({ userId }));
    if (missing.length > 0) setFormerMembers((held) => [...held, ...found, ...nameless]);
  });
  const askForNames = () => void ask().catch((error) => logFailure('useSenders', error));
  useOnReconnect(askForNames);
  const written = senders.join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each message asks again, but not each mark on one
  useEffect(askForNames, [written, people]);
  return users;
}
