import { AppHelper } from '../core/AppHelper';
import { dayjs } from '../core/dates/dayjs';
import { creatingOnce } from '../core/requests/creatingOnce';
import type { BuzzComment } from './BuzzDataHelper';

export type SentComment = Partial<BuzzComment>;

const createOnce = creatingOnce();
/** Comments that have gone out from here: what is sent now is none of them. */
const known = new Set<number>();
const sentAt = new Map<string, number>();
/** The clocks of servers and devices differ. */
const CLOCK_DIFFERENCE = 5 * 60_000;

/** `find` looks for what an earlier try may have left, and is told which comments can be that. */
export async function sendCommentOnce(
  name: string,
  text: string,
  send: () => Promise<SentComment>,
  find: (canBeIt: (comment: BuzzComment) => boolean) => Promise<SentComment | undefined>,
): Promise<SentComment> {
  const canBeIt = ({ commentId, authorId, textComment = '', updatedOn }: BuzzComment) =>
    !known.has(commentId) &&
    authorId === AppHelper.getAppUser().userId &&
    textComment.trim() === text.trim() &&
    dayjs.utc(updatedOn).valueOf() > (sentAt.get(name) ?? 0) - CLOCK_DIFFERENCE;
  const sendNow = () => {
    sentAt.set(name, Date.now());
    return send();
  };
  const sent = await createOnce(name, sendNow, () => find(canBeIt));
  if (sent.commentId) known.add(sent.commentId);
  return sent;
}
