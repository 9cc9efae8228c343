import { loadSound, type Sound } from '../../platform/audio';

/**
 * In browsers, sounds of the app have relative paths. `loadSound` needs the full address, or it would take
 * them for the learner's own files.
 */
const addressOf = (source: string | number) =>
  typeof source === 'string' ? new URL(source, document.baseURI).href : source;

/** Plays a sound once and returns a function that stops it. Ignores sounds that cannot be played. */
export function playSound(source: string | number): () => void {
  let sound: Sound | null = null;
  let isOver = false;
  const end = () => {
    isOver = true;
    sound?.release();
    sound = null;
  };
  loadSound(addressOf(source)).then(
    (loaded) => {
      sound = loaded;
      if (isOver) {
        end();
        return;
      }
      loaded.subscribe(({ hasEnded }) => hasEnded && end());
      loaded.play();
    },
    () => undefined,
  );
  return end;
}
