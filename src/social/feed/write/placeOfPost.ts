import type { EditorParams } from './loadEditor';

/** A new post belongs to the place that it is written for. */
export function placeOfPost({ editBuzzPreReq, buzzCreatePreReq }: EditorParams): string {
  if (editBuzzPreReq?.buzzPostId) return `draft ${editBuzzPreReq.buzzPostId}`;
  const { buzzType, buzzPostShareType, contextId } = buzzCreatePreReq ?? {};
  return `new post ${[buzzType, buzzPostShareType, contextId].join()}`;
}
