// Runs in the browser: the whiteboard inside the app.
import { LiveModule } from '../../src/live/LiveModule.ts';
import { classChannel } from '../../src/live/signalling/channelNames.ts';
import { isHeld, readHistory } from './pageChannels.ts';
import { type Point, WritingSurface } from './writingSurface.ts';

const { ADDOBJECT, ERASEOBJECT, ENDSESSION } = LiveModule.SocketOperations;
const PAUSE = 1500;
/** In milliseconds. A teacher who reloads the page, or loses the connection for a moment, is soon back. */
const TEACHER_TIMEOUT = 30_000;
/** Added to a time token to get a later one: numbers this large are exact only to a few units. */
const STEP = 8;

const tell = (type: string) => (window as any).ReactNativeWebView?.postMessage(JSON.stringify({ type }));
const surface = new WritingSurface(document.querySelector('canvas')!);
let isFollowing = false;

/** Polls the channel's history. An open connection for the board would be one too many in some browsers. */
async function follow(channel: string) {
  let seen = 0;
  let endedAt = 0;
  let missingSince: number | null = null;
  let isOver = false;
  for (;;) {
    const news = await readHistory(channel, String(seen + STEP)).catch(() => []);
    const strokes: Point[][] = [];
    for (const { message, timetoken } of news) {
      seen = timetoken;
      if (message.action === ADDOBJECT) strokes.push(message.points);
      if (message.action === ERASEOBJECT || message.action === ENDSESSION) {
        strokes.length = 0;
        surface.clear();
      }
      if (message.action === ENDSESSION) endedAt = timetoken / 10_000;
    }
    if (strokes.length > 0) surface.add(...strokes);
    // Any client could have sent ENDSESSION: the class is over only if its teacher has left, too.
    if (await isHeld(channel).catch(() => true)) {
      missingSince = null;
      isOver = false;
    } else {
      missingSince ??= performance.now();
      const hasEnded = Date.now() - endedAt < 5 * PAUSE;
      if (!isOver && (hasEnded || performance.now() - missingSince >= TEACHER_TIMEOUT)) {
        isOver = true;
        tell(LiveModule.EventType.LOG_OUT);
      }
    }
    await new Promise((resolve) => setTimeout(resolve, PAUSE));
  }
}

addEventListener('message', async ({ data }) => {
  const { type, accessToken, sessionId, dbPointer } = typeof data === 'string' ? JSON.parse(data) : data;
  if (type === 'korval_logout_attendee') tell(type);
  if (type !== 'korval_live_init' || isFollowing) return;
  const body = JSON.stringify({ accessToken, sessionId });
  const { ok } = await fetch('/live-web/board', { method: 'POST', body });
  if (!ok) return;
  isFollowing = true;
  tell('korval_live_init_complete');
  void follow(classChannel(dbPointer, sessionId));
});
