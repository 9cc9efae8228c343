import { files } from './files';

/** The phone's own Downloads, which Files and Gallery show. Everything takes a path below `files.downloadsDirectory`. */
export interface PhoneDownloads {
  /** Puts a finished file there, in place of an earlier one. Rejects when it got nowhere. */
  add(path: string): Promise<void>;
  /** True when the app has put such a file there. */
  has(path: string): Promise<boolean>;
  /** What the app itself still holds of them, to show them. */
  copies(): string[];
}

/** An iPhone's preview has its own way to save a file, and browsers save it themselves, from a copy there. */
export const phoneDownloads: PhoneDownloads = {
  add: async () => undefined,
  has: async () => false,
  copies: () => [files.downloadsDirectory],
};
