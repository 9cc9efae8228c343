import * as device from '../../platform/uploads';
import { forThisSession } from './forThisSession';
import { whileAwake } from './whileAwake';

export type { FormUploadRequest, UploadRequest, UploadResult } from '../../platform/uploads';

/** Settles for every answer of the server, as long as the person who sends it is signed in. */
export const upload = (request: device.UploadRequest) => forThisSession(whileAwake(device.upload(request)));

/** The same for several files in one form. */
export const uploadForm = (request: device.FormUploadRequest) =>
  forThisSession(whileAwake(device.uploadForm(request)));
