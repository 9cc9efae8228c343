import { downloadPdf } from './downloadPdf';
import { numberTexts } from './numberTexts';
import { sanitizeForXSS } from './sanitizeForXSS';
import { getCipherValue, replaceURLParamsWithUser, replaceUrlParameters } from './urlPlaceholders';

export const Utilities = {
  ...numberTexts,
  emptyFn: (): void => {},
  sanitizeForXSS,

  // Called through functions: their modules import the session, which may still be loading here.
  replaceURLParamsWithUser: (request: Parameters<typeof replaceURLParamsWithUser>[0]): string =>
    replaceURLParamsWithUser(request),
  replaceUrlParameters: (url: string | null | undefined): string => replaceUrlParameters(url),
  getCipherValue: (): string => getCipherValue(),
  downloadPdf: (url: string, fileName: string): Promise<void> => downloadPdf(url, fileName),

  capitalizeFirstLetter: <T extends string | null | undefined>(text: T): T =>
    (text?.trim() ? text.charAt(0).toUpperCase() + text.slice(1) : text) as T,
};
