// Runs in the browser: the whiteboard inside the app.
import { LiveModule } from '../../src/live/LiveModule.ts';
import { classChannel } from '../../src/live/signalling/channelNames.ts';
import { isHeld, readHistory } from './pageChannels.ts';
import { WritingSurface } from './writingSurface.ts';

const { ADDOBJECT, ERASEOBJECT, ENDSESSION } = LiveModule.SocketOperations;
const PAUSE = 1500;
/** Numbers of this size are a few units apart. */
const STEP = 8;

const tell = (type: string) => (window as any).ReactNativeWebView?.postMessage(JSON.stringify({ type }));
const surface = new WritingSurface(document.querySelector('canvas')!);
let isFollowing = false;

/** Looks into the history again and again: a connection of its own would be one too many in some browsers. */
async function follow(channel: string) {
  let seen = 0;
  let endedAt = 0;
  for (;;) {
    const news = await readHistory(channel, String(seen + STEP)).catch(() => []);
    for (const { message, timetoken } of news) {
      seen = timetoken;
      if (message.action === ADDOBJECT) surface.add(message.points);
      if (message.action === ERASEOBJECT || message.action === ENDSESSION) surface.clear();
      if (message.action === ENDSESSION) endedAt = timetoken / 10_000;
    }
    // Anybody may have written it: a class is over when its teacher has left, too.
    if (Date.now() - endedAt < 5 * PAUSE && !(await isHeld(channel).catch(() => true))) {
      endedAt = 0;
      tell(LiveModule.EventType.LOG_OUT);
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
