/** Where `useDraft` keeps the texts of comments: a new one for each post, and the change to each comment. */
export const commentDrafts = {
  onPost: (buzzPostId: number | string) => `post ${buzzPostId}`,
  changeOf: (commentId: number) => `comment ${commentId}`,
};
