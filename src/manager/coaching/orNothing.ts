import { isEmptyReply } from '../../core/requests/expectReply';

/** Some servers send an empty reply instead of an empty list: that becomes `nothing`, not a failure. */
export const orNothing = <Reply, Nothing>(
  asked: Promise<Reply>,
  nothing: Nothing,
): Promise<Reply | Nothing> =>
  asked.catch((failure) => {
    if (isEmptyReply(failure)) return nothing;
    throw failure;
  });
