import { useEffect, useEffectEvent, useState } from 'react';

/** Sends a request at first and whenever `query` changes. Only the newest one's outcome counts. */
export function useLatestReply<Answer>(
  query: string,
  ask: () => Promise<Answer>,
  take: (answer: Answer) => void,
) {
  const [attempt, setAttempt] = useState(0);
  const [outcome, setOutcome] = useState<{ asked: string; hasFailed: boolean } | null>(null);
  const asked = `${query}/${attempt}`;
  const send = useEffectEvent(ask);
  const handleReply = useEffectEvent(take);

  useEffect(() => {
    let isNewest = true;
    const settle = (hasFailed: boolean) => setOutcome({ asked, hasFailed });
    send().then(
      (answer) => {
        if (!isNewest) return;
        handleReply(answer);
        settle(false);
      },
      () => isNewest && settle(true),
    );
    return () => {
      isNewest = false;
    };
  }, [asked]);

  const isSettled = outcome?.asked === asked;
  return {
    isAsking: !isSettled,
    hasFailed: isSettled && outcome.hasFailed,
    /** Sends the request again for the same query. */
    askAgain: () => setAttempt((count) => count + 1),
  };
}
