import { loadAsync } from 'expo-font';

type Faces = Record<string, number | string>;

/**
 * Loads font files under the given family names, some with a second one for words in italics. If one fails to
 * load, the system's font takes its place.
 */
export async function loadFontFaces(faces: Faces, italics: Faces = {}): Promise<void> {
  const load = (fontFamily: string) =>
    fontFamily in italics
      ? loadAsync([
          { fontFamily, fontDefinitions: [{ path: faces[fontFamily] }, { path: italics[fontFamily] }] },
        ])
      : loadAsync(fontFamily, faces[fontFamily]);
  await Promise.all(Object.keys(faces).map((family) => load(family).catch(() => undefined)));
}
