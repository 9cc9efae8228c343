import { AppHelper } from '../core/AppHelper';
import { dayjs } from '../core/dates/dayjs';
import { creatingOnce } from '../core/requests/creatingOnce';
import type { BuzzComment } from './BuzzDataHelper';

export type SentComment = Partial<BuzzComment>;

const createOnce = creatingOnce();
/** Comments that this device has already sent successfully. */
const known = new Set<number>();
const listed = new Set<number>();
/** The last try to send each comment. `before`: comments that were listed earlier, so they can't be it. */
const tries = new Map<string, { sentAt: number; before: ReadonlySet<number> }>();
/** How far the clocks of server and device may differ, in milliseconds. */
const CLOCK_DIFFERENCE = 5 * 60_000;

export function rememberListedComments(comments: BuzzComment[]): BuzzComment[] {
  for (const { commentId } of comments) listed.add(commentId);
  return comments;
}

/**
 * Sends a comment, but never twice. If the reply to an earlier try was lost, `find` first looks for what that
 * try may have stored; `canBeIt` says whether a comment may be that one.
 */
export async function sendCommentOnce(
  name: string,
  text: string,
  send: () => Promise<SentComment>,
  find: (canBeIt: (comment: BuzzComment) => boolean) => Promise<SentComment | undefined>,
): Promise<SentComment> {
  const canBeIt = ({ commentId, authorId, textComment, updatedOn }: BuzzComment) =>
    !known.has(commentId) &&
    !tries.get(name)?.before.has(commentId) &&
    authorId === AppHelper.getAppUser().userId &&
    (textComment ?? '').trim() === text.trim() &&
    dayjs.utc(updatedOn).valueOf() > (tries.get(name)?.sentAt ?? 0) - CLOCK_DIFFERENCE;
  const sendNow = () => {
    tries.set(name, { sentAt: Date.now(), before: new Set(listed) });
    return send();
  };
  const sent = await createOnce(name, sendNow, () => find(canBeIt));
  if (sent.commentId) known.add(sent.commentId);
  return sent;
}
