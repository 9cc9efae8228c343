import type { AjaxFailure } from './AjaxCaller';
import { refusalOf } from './throwIfRefused';

const EMPTY = 'The reply is empty';

/** Whether a request has failed only because the server's reply was empty. */
export const isEmptyReply = (failure: unknown) =>
  (failure as Partial<AjaxFailure> | undefined)?.statusText === EMPTY;

/** Rejects an empty reply, for requests where it means that the thing does not exist. */
export async function expectReply<Reply>(asked: Promise<Reply | null>): Promise<Reply> {
  const reply = await asked;
  if (reply === null || reply === undefined) throw refusalOf(undefined, EMPTY);
  return reply;
}

/** Rejects a reply that isn't a list, because it would break the screen that shows it. */
export async function expectList<Row>(asked: Promise<Row[] | null>): Promise<Row[]> {
  const reply = await expectReply(asked);
  if (!Array.isArray(reply)) throw refusalOf(reply, 'The reply is no list');
  return reply;
}
