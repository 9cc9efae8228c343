import * as device from '../../platform/uploads';
import { forThisSession } from './forThisSession';
import { withKeepAwake } from './withKeepAwake';

export type { FormUploadRequest, UploadRequest, UploadResult } from '../../platform/uploads';

/** Uploads a file. Resolves with every reply, even a refusal; after a logout it never settles. */
export const upload = (request: device.UploadRequest) =>
  forThisSession(withKeepAwake(device.upload(request)));

/** Uploads several files in one form. */
export const uploadForm = (request: device.FormUploadRequest) =>
  forThisSession(withKeepAwake(device.uploadForm(request)));
