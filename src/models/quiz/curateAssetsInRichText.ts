import { AppHelper } from '../../core/AppHelper';
import { textToBase64 } from '../../core/lib/base64';

// Takes the rest of a text along in which no ">" follows. Searched again at each "<img" there, it would take minutes.
const IMAGE = /<img[^>]+>?/g;
const RELATIVE_SOURCE = /(?<![\w-])src\s*=\s*(["'])([\w./-]+)\1/;

/** Lets pictures that are stored as file paths load through the API. */
export const curateAssetsInRichText = (html?: string | null): string =>
  (html ?? '').replace(IMAGE, (image) =>
    image.endsWith('>')
      ? image.replace(
          RELATIVE_SOURCE,
          (_, _quote, path: string) =>
            `src="${AppHelper.getApiUrl('api/account/getFile/')}${textToBase64(path)}"`,
        )
      : image,
  );
