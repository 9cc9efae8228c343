import { cover } from '../data/covers.ts';
import { file, html, route } from '../router.ts';

// Stands in for YouTube's player, with one video for every id. The app talks to it in two ways: in messages
// to the embedded page, and on phones through a page that holds the player.
const page = `<!doctype html>
<html lang="en">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Video</title>
<style>
  html, body { height: 100%; margin: 0; background: #000 }
  video { display: block; width: 100%; height: 100%; object-fit: contain }
</style>
<video src="/assets/media/turbine.mp4" controls playsinline preload="metadata"></video>
<script>
const film = document.querySelector('video');
const UNSTARTED = -1, ENDED = 0, PLAYING = 1, PAUSED = 2, BUFFERING = 3;
let state = UNSTARTED;
let tell = () => {};

// The app calls these functions by name.
var player = {
  addEventListener() {},
  playVideo: () => film.play().catch(() => {}),
  pauseVideo: () => film.pause(),
  seekTo: (seconds) => { film.currentTime = seconds },
  getDuration: () => film.duration || 0,
  getCurrentTime: () => film.currentTime,
  setPlaybackRate: (rate) => { film.playbackRate = rate },
  setVolume: (volume) => { film.volume = volume / 100 },
  mute: () => { film.muted = true },
  unMute: () => { film.muted = false },
};

const become = (next) => { state = next; tell('state') };
film.onplaying = () => become(PLAYING);
film.onwaiting = () => become(BUFFERING);
film.onpause = () => film.ended || become(PAUSED);
film.onended = () => become(ENDED);
film.ontimeupdate = film.ondurationchange = () => tell('time');

const phone = window.ReactNativeWebView;
const say = (eventType, data) => phone.postMessage(JSON.stringify({ eventType, data }));
const known = () => ({ playerState: state, duration: player.getDuration(), currentTime: film.currentTime });

if (phone) {
  tell = (what) => what === 'state' && say('playerStateChange', state);
  say('playerReady');
  become(UNSTARTED);
}
addEventListener('message', ({ data, source, origin }) => {
  const { event, func, args, eventName } = JSON.parse(data);
  if (eventName) player[eventName]?.();
  if (event === 'command') player[func]?.(...args);
  if (event !== 'listening') return;
  const answer = (event, info) => source.postMessage(JSON.stringify({ event, info }), origin);
  tell = (what) => (what === 'state' ? answer('onStateChange', state) : answer('infoDelivery', known()));
  answer('onReady');
  answer('initialDelivery', known());
});
</script>
</html>`;

export const youtube = [
  route('GET', '/web/youtube/embed/:id', () => html(page)),
  route('GET', '/web/youtube/phone', () => html(page)),
  route('GET', '/web/youtube/vi/:id/:name', () => file('image/svg+xml', cover('turbine', 1101))),
];
