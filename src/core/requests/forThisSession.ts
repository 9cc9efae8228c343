import { session } from '../session/session';

/**
 * What somebody has asked for is no business of the next person: once the session has ended in which it was asked,
 * the answer goes nowhere, neither as success nor as failure.
 */
export function forThisSession<Answer>(asked: Promise<Answer>): Promise<Answer> {
  const end = session.getSessionEnd();
  return new Promise((resolve, reject) => {
    asked.then(
      (answer) => end.aborted || resolve(answer),
      (failure) => end.aborted || reject(failure),
    );
  });
}
