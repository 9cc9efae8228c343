import { AppHelper } from '../core/AppHelper';
import { dayjs } from '../core/dates/dayjs';
import { creatingOnce } from '../core/requests/creatingOnce';
import type { BuzzComment } from './BuzzDataHelper';

export type SentComment = Partial<BuzzComment>;

const createOnce = creatingOnce();
/** Comments that have gone out from here: what is sent now is none of them. */
const known = new Set<number>();
const listed = new Set<number>();
/** The last try of each comment, with those that had been listed before it: it is none of them. */
const tries = new Map<string, { sentAt: number; before: ReadonlySet<number> }>();
/** The clocks of servers and devices differ. */
const CLOCK_DIFFERENCE = 5 * 60_000;

export function noteListed(comments: BuzzComment[]): BuzzComment[] {
  for (const { commentId } of comments) listed.add(commentId);
  return comments;
}

/** `find` looks for what an earlier try may have left, and is told which comments can be that. */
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
