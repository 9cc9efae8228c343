import { loadSound, type Sound } from '../../platform/audio';

/** Browsers name what ships with the app by its path, which would otherwise be taken for a file of the learner's. */
const addressOf = (source: string | number) =>
  typeof source === 'string' ? new URL(source, document.baseURI).href : source;

/** Plays a sound once; the result stops it. One that cannot be played is left out. */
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
