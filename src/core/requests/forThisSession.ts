import { session } from '../session/session';

/**
 * Passes on a reply only while the session lasts in which it was requested. After that the promise never
 * settles, because the reply is not for the next person.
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
