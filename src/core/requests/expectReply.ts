/** For requests whose empty reply means that there is nothing: it rejects without a reason. */
export async function expectReply<Reply>(asked: Promise<Reply | null>): Promise<Reply> {
  return (await asked) ?? Promise.reject();
}
