import { PlatformHelper } from '../core/device/PlatformHelper';

/**
 * Undoes what iPhones make of a typed `'`, `"` or `--`: typographic marks in the style of the keyboard's
 * language. For names and passwords, which have to stay as typed.
 */
export const undoSmartPunctuation = (text: string) =>
  PlatformHelper.isIosApp()
    ? text
        .replace(/[‘’‚‹›]/g, "'")
        .replace(/[“”„«»]/g, '"')
        .replace(/[–—]/g, '--')
    : text;
