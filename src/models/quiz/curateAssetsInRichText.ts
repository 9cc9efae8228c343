import { AppHelper } from '../../core/AppHelper';
import { textToBase64 } from '../../core/lib/base64';

// If no ">" follows, the match takes in the rest of the text: otherwise, each further "<img" would search to
// the end again, which can take minutes.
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
