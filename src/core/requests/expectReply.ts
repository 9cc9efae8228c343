/** For requests whose empty reply means that there is nothing: it rejects without a reason. */
export async function expectReply<Reply>(asked: Promise<Reply | null>): Promise<Reply> {
  return (await asked) ?? Promise.reject();
}

/** The same for lists: anything else would break the screen that draws it. */
export async function expectList<Row>(asked: Promise<Row[] | null>): Promise<Row[]> {
  const reply = await asked;
  return Array.isArray(reply) ? reply : Promise.reject();
}
