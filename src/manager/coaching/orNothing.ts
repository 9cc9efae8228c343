import { isEmptyReply } from '../../core/requests/expectReply';

/** Servers answer some questions for lists with nothing at all: then there is nothing. Failures stay failures. */
export const orNothing = <Reply, Nothing>(
  asked: Promise<Reply>,
  nothing: Nothing,
): Promise<Reply | Nothing> =>
  asked.catch((failure) => {
    if (isEmptyReply(failure)) return nothing;
    throw failure;
  });
