import { forThisSession } from '../core/requests/forThisSession';

const PATIENCE = 10_000;

/**
 * For asking whether a request has worked although its reply got lost. Rejects if no answer comes soon: the
 * connection may still be silent, and people have already waited for the lost reply.
 */
export const askBriefly = <Answer>(asked: Promise<Answer>): Promise<Answer> =>
  forThisSession(
    Promise.race([
      asked,
      new Promise<never>((_, reject) => setTimeout(reject, PATIENCE, new Error('No answer'))),
    ]),
  );
