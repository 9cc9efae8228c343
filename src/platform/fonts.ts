import { loadAsync } from 'expo-font';

/** Loads font files under the family names given; a file that fails leaves the system's font in its place. */
export async function loadFontFaces(faces: Record<string, number | string>): Promise<void> {
  await Promise.all(
    Object.entries(faces).map(([family, file]) => loadAsync(family, file).catch(() => undefined)),
  );
}
