import { FontFamily } from '../core/theme/fonts';
import { loadFontFaces } from '../platform/fonts';
import { italicFaces } from './italicFaces';

const files: Record<string, () => number> = {
  'NunitoSans-Regular': () => require('@expo-google-fonts/nunito-sans/400Regular/NunitoSans_400Regular.ttf'),
  'NunitoSans-SemiBold': () =>
    require('@expo-google-fonts/nunito-sans/600SemiBold/NunitoSans_600SemiBold.ttf'),
  'NunitoSans-Bold': () => require('@expo-google-fonts/nunito-sans/700Bold/NunitoSans_700Bold.ttf'),
  'RobotoCondensed-Light': () =>
    require('@expo-google-fonts/roboto-condensed/300Light/RobotoCondensed_300Light.ttf'),
  'RobotoCondensed-Regular': () =>
    require('@expo-google-fonts/roboto-condensed/400Regular/RobotoCondensed_400Regular.ttf'),
  'RobotoCondensed-Bold': () =>
    require('@expo-google-fonts/roboto-condensed/700Bold/RobotoCondensed_700Bold.ttf'),
};

/** Loads the faces that this edition's texts use. Nothing needs to wait for it, and it never fails. */
export function loadFonts(): Promise<void> {
  const { THIN, NORMAL, MEDIUM, SEMIBOLD, BOLD } = FontFamily;
  const faces = [...new Set([THIN, NORMAL, MEDIUM, SEMIBOLD, BOLD])];
  return loadFontFaces(
    Object.fromEntries(faces.map((face) => [face, files[face]()])),
    Object.fromEntries(faces.filter((face) => italicFaces[face]).map((face) => [face, italicFaces[face]()])),
  );
}
