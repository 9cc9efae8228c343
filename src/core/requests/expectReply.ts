import type { AjaxFailure } from './AjaxCaller';
import { refusalOf } from './refuseNo';

const EMPTY = 'The reply is empty';

/** Whether a request has failed only because the server had nothing to say. */
export const isEmptyReply = (failure: unknown) =>
  (failure as Partial<AjaxFailure> | undefined)?.statusText === EMPTY;

/** For requests whose empty reply means that there is nothing. */
export async function expectReply<Reply>(asked: Promise<Reply | null>): Promise<Reply> {
  const reply = await asked;
  if (reply === null || reply === undefined) throw refusalOf(undefined, EMPTY);
  return reply;
}

/** The same for lists: anything else would break the screen that draws it. */
export async function expectList<Row>(asked: Promise<Row[] | null>): Promise<Row[]> {
  const reply = await expectReply(asked);
  if (!Array.isArray(reply)) throw refusalOf(reply, 'The reply is no list');
  return reply;
}
