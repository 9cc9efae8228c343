import { ChatConnectionHelper } from './ChatConnectionHelper';

/** Starts to listen as soon as the database is connected. Returns a function that ends it, even before that. */
export function onceConnected(listen: () => () => void, onFailure: (error: unknown) => void): () => void {
  const end = new AbortController();
  const start = async () => {
    await ChatConnectionHelper.connected();
    if (!end.signal.aborted) end.signal.addEventListener('abort', listen());
  };
  start().catch((error) => {
    if (!end.signal.aborted) onFailure(error);
  });
  return () => end.abort();
}
