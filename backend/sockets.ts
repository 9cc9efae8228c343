import type { Server } from 'node:http';
import type { Duplex } from 'node:stream';
import { talkWithDatabase } from './features/chatDatabase.ts';

/** Accepts web sockets on the server. The returned function closes them all. */
export function acceptSockets(server: Server): () => void {
  const open = new Set<Duplex>();
  server.on('upgrade', async (request, socket, head) => {
    open.add(socket.on('close', () => open.delete(socket)).on('error', () => socket.destroy()));
    if (!request.url?.startsWith('/.ws')) return socket.destroy();
    const { WebSocketServer } = await import('ws');
    const sockets = new WebSocketServer({ noServer: true });
    sockets.handleUpgrade(request, socket, head, (client) => talkWithDatabase(client, request));
  });
  return () => {
    for (const socket of open) socket.destroy();
  };
}
