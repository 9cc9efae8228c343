/**
 * Where `useDraft` keeps the texts of comments: a new one for each post, with the comment that it answers, and
 * the change to each comment.
 */
export const commentDrafts = {
  onPost: (buzzPostId: number | string) => `post ${buzzPostId}`,
  answeredOn: (buzzPostId: number | string) => `answered on post ${buzzPostId}`,
  changeOf: (commentId: number) => `comment ${commentId}`,
};
