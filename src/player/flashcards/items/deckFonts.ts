import { FlashcardFontFamily } from '../../../core/theme/fonts';
import { loadFontFaces } from '../../../platform/fonts';

const { LATO, MONTSERRAT, OPENSANSCONDENSED, OSWALD, RALEWAY, ROBOTO, SOURCESANSPRO } = FlashcardFontFamily;

/** Font files by the name that authors' styles use, without its spaces. */
const files: Record<string, Record<string, () => number>> = {
  Roboto: {
    [ROBOTO.REGULAR]: () => require('@expo-google-fonts/roboto/400Regular/Roboto_400Regular.ttf'),
    [ROBOTO.BOLD]: () => require('@expo-google-fonts/roboto/700Bold/Roboto_700Bold.ttf'),
  },
  Oswald: {
    [OSWALD.REGULAR]: () => require('@expo-google-fonts/oswald/400Regular/Oswald_400Regular.ttf'),
    [OSWALD.BOLD]: () => require('@expo-google-fonts/oswald/700Bold/Oswald_700Bold.ttf'),
  },
  Montserrat: {
    [MONTSERRAT.REGULAR]: () => require('@expo-google-fonts/montserrat/400Regular/Montserrat_400Regular.ttf'),
    [MONTSERRAT.BOLD]: () => require('@expo-google-fonts/montserrat/700Bold/Montserrat_700Bold.ttf'),
  },
  OpenSansCondensed: {
    [OPENSANSCONDENSED.LIGHT]: () =>
      require('@expo-google-fonts/open-sans-condensed/OpenSansCondensed_300Light.ttf'),
    [OPENSANSCONDENSED.BOLD]: () =>
      require('@expo-google-fonts/open-sans-condensed/OpenSansCondensed_700Bold.ttf'),
  },
  Lato: {
    [LATO.REGULAR]: () => require('@expo-google-fonts/lato/400Regular/Lato_400Regular.ttf'),
    [LATO.BOLD]: () => require('@expo-google-fonts/lato/700Bold/Lato_700Bold.ttf'),
  },
  SourceSansPro: {
    [SOURCESANSPRO.REGULAR]: () => require('@expo-google-fonts/source-sans-pro/SourceSansPro_400Regular.ttf'),
    [SOURCESANSPRO.BOLD]: () => require('@expo-google-fonts/source-sans-pro/SourceSansPro_700Bold.ttf'),
  },
  Raleway: {
    [RALEWAY.REGULAR]: () => require('@expo-google-fonts/raleway/400Regular/Raleway_400Regular.ttf'),
    [RALEWAY.BOLD]: () => require('@expo-google-fonts/raleway/700Bold/Raleway_700Bold.ttf'),
  },
};

const MAX_WAIT = 1000;

/**
 * Loads the web fonts that a deck's texts use. Waits only a short time; a slow font appears when it is
 * loaded.
 */
export async function loadDeckFonts(deck: unknown): Promise<void> {
  const text = JSON.stringify(deck).replace(/\\?\s/g, '');
  const named = Object.entries(files).filter(([name]) => text.includes(name));
  const faces = named.flatMap(([, weights]) => Object.entries(weights));
  if (faces.length === 0) return;
  const timeout = new Promise<void>((resolve) => setTimeout(resolve, MAX_WAIT));
  await Promise.race([
    loadFontFaces(Object.fromEntries(faces.map(([face, file]) => [face, file()]))),
    timeout,
  ]);
}
