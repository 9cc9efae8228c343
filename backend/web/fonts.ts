import { readFileSync } from 'node:fs';

/** The faces of Nunito Sans, the app's font, by weight. */
const faces: Record<string, string> = { 400: '400Regular', 600: '600SemiBold', 700: '700Bold' };

/** Style rules that fetch the font from this server. */
export const fontRules = Object.keys(faces)
  .map(
    (weight) =>
      `@font-face { font-family: 'Nunito Sans'; font-weight: ${weight}; src: url('/assets/fonts/${weight}.ttf') }`,
  )
  .join('\n');

export function fontFile(weight: string): Buffer | undefined {
  if (!Object.hasOwn(faces, weight)) return undefined;
  const path = `@expo-google-fonts/nunito-sans/${faces[weight]}/NunitoSans_${faces[weight]}.ttf`;
  return readFileSync(new URL(import.meta.resolve(path)));
}
