/** Posts what no screen waits for; answers the reply's status. A reply that nobody reads stays open in a browser. */
export async function postReport(address: string, json: string): Promise<number> {
  const reply = await fetch(address, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: json,
  });
  await reply.text().catch(() => '');
  return reply.status;
}
