/**
 * Posts a report that no screen waits for, and returns the reply's status. Reads the reply as well, because
 * an unread one stays open in a browser.
 */
export async function postReport(address: string, json: string): Promise<number> {
  const reply = await fetch(address, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: json,
  });
  await reply.text().catch(() => '');
  return reply.status;
}
