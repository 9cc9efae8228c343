import { loadAsync } from 'expo-font';

/** Loads font files under the given family names. If one fails to load, the system's font takes its place. */
export async function loadFontFaces(faces: Record<string, number | string>): Promise<void> {
  await Promise.all(
    Object.entries(faces).map(([family, file]) => loadAsync(family, file).catch(() => undefined)),
  );
}
