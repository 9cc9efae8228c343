import { files } from './files';

/** The phone's own Downloads folder. All paths here are below `files.downloadsDirectory`. */
export interface PhoneDownloads {
  /**
   * Copies a finished file to Downloads, where earlier files stay as they are. Rejects if it can't be saved
   * anywhere.
   */
  add(path: string): Promise<void>;
  /** Whether this file was already copied to the phone's Downloads. */
  has(path: string): Promise<boolean>;
  /** Folders in which the app keeps copies of its own, for opening them. */
  copies(): string[];
}

/** Only Android needs copies: an iPhone's preview can save the file, and browsers save it themselves. */
export const phoneDownloads: PhoneDownloads = {
  add: async () => undefined,
  has: async () => false,
  copies: () => [files.downloadsDirectory],
};
