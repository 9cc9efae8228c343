import { AppHelper } from '../../core/AppHelper';
import { plainDigits } from '../../core/lib/plainDigits';
import { readRecords } from '../../core/lib/readValues';
import { withoutHiddenMarks } from '../../core/lib/withoutHiddenMarks';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { postJson, requestText } from '../../core/requests/request';
import { throwIfRefused } from '../../core/requests/throwIfRefused';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { UdfFieldTypes } from '../UdfFieldTypes';
import type { InputConfig } from './InputType';
import { type ProfileRecord, type UserFieldRecord, userFieldsOf } from './profileForm';

/** A picture as the server expects it: the address of a stored one, bare Base64 text of a new one. */
export function pictureToSend(userImage: string): string | null {
  if (!userImage) return null;
  if (!userImage.startsWith('data:')) return userImage;
  const payload = userImage.slice(userImage.indexOf(',') + 1);
  if (!userImage.includes(',') || !payload) throw new Error('The picture holds no data');
  return payload;
}

export function profileBody(profile: ProfileRecord, rows: InputConfig[], userImage: string | null) {
  const rowOf = (id: string | number) => rows.find((row) => row.id === id);
  const textOf = (id: string | number) => rowOf(id)?.value ?? '';
  const [firstName, lastName] = ['firstName', 'lastName'].map(textOf);
  // Codes and new passwords are sent to this address and number: invisible marks would make them wrong.
  const email = withoutHiddenMarks(textOf('email'));
  const mobileNumber = plainDigits(withoutHiddenMarks(textOf('mobileNumber')));
  const listValue = ({ fieldId, fieldValue, allowedValues }: UserFieldRecord) => {
    const chosen = rowOf(fieldId)?.selectedValue ?? '';
    if (chosen !== '') return Number(chosen);
    const isAllowed = readRecords(allowedValues).some(
      ({ listItemId }) => String(listItemId) === String(fieldValue),
    );
    // The form can't show a value that the organisation no longer offers, so nobody has removed it there.
    return isAllowed ? '' : (fieldValue ?? '');
  };
  const fields = userFieldsOf(profile).map((field) => {
    const isList = field.fieldType !== UdfFieldTypes.STRING;
    return { ...field, fieldValue: isList ? listValue(field) : textOf(field.fieldId), allowedValues: [] };
  });
  return {
    userId: AppHelper.getAppUser().userId,
    userName: profile.userName,
    firstName,
    lastName,
    password: textOf('password'),
    mobileNumber,
    email,
    userStatus: profile.userStatus,
    userImage,
    roleName: profile.roleName,
    contexts: profile.contexts,
    productPermissions: profile.productPermissions,
    userProfileUrlInfo: profile.userProfileUrlInfo,
    userFullName: `${firstName} ${lastName}`,
    userEmail: email,
    adminRestrictionsData: profile.adminRestrictionsData,
    ...Object.fromEntries(
      fields.map(({ fieldName, fieldValue }) => [
        AppHelper.getFormattedFieldKey(fieldName),
        String(fieldValue),
      ]),
    ),
    organizationalMetaDataFields: fields,
    reportees: [...profile.reportees],
    managers: [...profile.managers],
  };
}

export async function saveProfile(body: ReturnType<typeof profileBody>): Promise<void> {
  throwIfRefused(await postJson(AppHelper.getApiUrl('api/user/saveUser'), body));
}

/** Resolves with the new password as it was sent, or with undefined if the current password was wrong. */
export async function changePassword(oldPassword: string, newPassword: string): Promise<string | undefined> {
  const isEncrypted = AppHelper.isEncryptionEnabled();
  const { KEY, IV } = AppHelper.EncryptionConstants;
  const seal = (text: string) => (isEncrypted ? StorageHelper.getEncryptedValue(KEY, IV, text) : text);
  const password = seal(newPassword);
  const reply = await requestText({
    serviceUrl: AppHelper.getApiUrl('api/user/updatePassword'),
    callType: MethodTypes.POST,
    parameterString: JSON.stringify({
      UserId: AppHelper.getAppUser().userId,
      password,
      oldPassword: seal(oldPassword),
      ...(isEncrypted && { authType: AppHelper.AuthManager.LOGIN_WITH_ENCRYPTION }),
    }),
  });
  return reply === 'false' ? undefined : password;
}
