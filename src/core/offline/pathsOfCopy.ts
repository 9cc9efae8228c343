import { AppHelper } from '../AppHelper';
import { parseJson } from '../lib/parseJson';
import { readList } from '../lib/readValues';
import type { OfflineModuleRow } from './OfflineHelper';

/** Where the files of a module's copy are on this device. */
export const pathsOfCopy = ({ fileUrls }: Pick<OfflineModuleRow, 'fileUrls'>): string[] =>
  readList(parseJson(fileUrls))
    .flatMap((group) => readList<string>(group?.urls))
    .map((url) => AppHelper.getFileBlobFromUrl(url))
    .filter(Boolean);
