import { files } from '../../platform/files';
import { session } from '../session/session';
import type { AppUser } from '../session/types';
import { fileNames } from './fileNames';

/** What people send and get lies here until they log out; what they save themselves lies elsewhere. */
export const personalFolders = {
  chat: ({ dbPointer }: Pick<AppUser, 'dbPointer'> = session.getAppUser()) =>
    `${files.documentsDirectory}/${dbPointer.toLowerCase()}`,
  recordings: () => `${files.documentsDirectory}/.recordings`,
};

export const newRecordingPath = () =>
  `${personalFolders.recordings()}/AudioFile-${fileNames.guidGenerator()}.aac`;
