import { textToBase64 } from '../../core/lib/base64';
import { rememberOwnWrite, replaceOld, withOwnWrites } from '../../core/requests/ownWrites';
import { FaceVerificationApi } from '../FaceVerificationApi';
import { type ProfileRecord, storedPassword, userFieldsOf } from './profileForm';
import type { profileBody } from './requests';

const PLACE = 'profile';

/** The profile from the server, with what was saved here a moment ago: the server's reads may lag behind. */
export const getOwnProfile = async () => withOwnWrites(PLACE, await FaceVerificationApi.getProfileDetails());

/** `read` is the profile before saving, `userImage` the picture as the screen shows it. */
export function rememberSavedProfile(
  read: ProfileRecord,
  body: ReturnType<typeof profileBody>,
  userImage: string,
) {
  const { firstName, lastName, email, mobileNumber } = body;
  const password = body.password === storedPassword(read) ? read.password : textToBase64(body.password);
  const saved = { firstName, lastName, email, mobileNumber, password, userImage };
  const valueIn = (fields: { fieldId: number; fieldValue: unknown }[], id: number) =>
    fields.find(({ fieldId }) => fieldId === id)?.fieldValue ?? '';
  rememberOwnWrite<ProfileRecord>(PLACE, (held) => {
    const fields = userFieldsOf(held).map((field) =>
      String(field.fieldValue ?? '') === String(valueIn(userFieldsOf(read), field.fieldId))
        ? { ...field, fieldValue: valueIn(body.organizationalMetaDataFields, field.fieldId) }
        : field,
    );
    return Object.assign(replaceOld(held, read, saved), { organizationalMetaDataFields: fields });
  });
}
