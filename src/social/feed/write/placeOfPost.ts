import type { EditorParams } from './loadEditor';

/** The key under which an unfinished post is kept: the draft, or the place that a new post is written for. */
export function placeOfPost({ editBuzzPreReq, buzzCreatePreReq }: EditorParams): string {
  if (editBuzzPreReq?.buzzPostId) return `draft ${editBuzzPreReq.buzzPostId}`;
  const { buzzType, buzzPostShareType, contextId } = buzzCreatePreReq ?? {};
  return `new post ${[buzzType, buzzPostShareType, contextId].join()}`;
}
