import { files } from '../../platform/files';
import { session } from '../session/session';
import type { AppUser } from '../session/types';
import { fileNames } from './fileNames';

/**
 * Folders of files that the user sends, receives or records. A logout deletes them; files that people save
 * themselves are stored elsewhere.
 */
export const personalFolders = {
  chat: ({ dbPointer }: Pick<AppUser, 'dbPointer'> = session.getAppUser()) =>
    `${files.documentsDirectory}/${fileNames.toFolderName(dbPointer.toLowerCase())}`,
  recordings: () => `${files.documentsDirectory}/.recordings`,
};

export const newRecordingPath = () =>
  `${personalFolders.recordings()}/AudioFile-${fileNames.guidGenerator()}.aac`;
