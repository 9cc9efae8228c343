import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { base64ToText } from '../../core/lib/base64';
import { readRecords, readText } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { CorpUser } from '../../models/user/CorpUser';
import type { K12User } from '../../models/user/K12User';
import { UdfFieldTypes } from '../UdfFieldTypes';
import { type AllowedValue, type InputConfig, InputType } from './InputType';

export type ProfileRecord = CorpUser | K12User;

/** A profile field that the organisation has defined. */
export interface UserFieldRecord {
  fieldId: number;
  fieldName: string;
  /** One of `UdfFieldTypes`. */
  fieldType: string;
  fieldValue: string | number | null;
  isMandatory?: boolean;
  allowedValues?: AllowedValue[] | null;
}

export const userFieldsOf = (profile: ProfileRecord) =>
  readRecords<UserFieldRecord>(profile.organizationalMetaDataFields);

/** The password in plain text, as the form shows it. The profile usually has it in Base64. */
export function storedPassword({ password }: Pick<ProfileRecord, 'password'>): string {
  try {
    return base64ToText(password);
  } catch {
    return password;
  }
}

function userFieldRow(field: UserFieldRecord): InputConfig {
  const { fieldId: id, isMandatory: mandatory = false, fieldValue } = field;
  const label = readText(field.fieldName);
  if (field.fieldType === UdfFieldTypes.STRING) {
    return { id, label, mandatory, type: InputType.NORMAL, value: String(fieldValue ?? '') };
  }
  const dropDownValues = readRecords(field.allowedValues);
  const chosen = dropDownValues.find(({ listItemId }) => String(listItemId) === String(fieldValue));
  return {
    id,
    label,
    mandatory,
    type: InputType.DROPDOWN,
    dropDownValues,
    value: chosen?.listItemValue ?? '',
    selectedValue: chosen?.listItemId ?? '',
  };
}

/** The rows of the form, in their order. */
export function getModifiedProfileDataForInput(profile: ProfileRecord): InputConfig[] {
  const user = AppHelper.getAppUser();
  const { profile: texts } = CurrentLanguage.Language;
  const isLocked = user.disableProfileEdit();
  const isSalted = user.isPasswordSalted();
  const plain = { autoCorrect: false, autoCapitalize: 'none' } as const;
  return [
    { id: 'firstName', label: texts.firstName, value: profile.firstName, mandatory: true },
    { id: 'lastName', label: texts.lastName, value: profile.lastName },
    {
      ...plain,
      id: 'email',
      label: texts.emailId,
      value: profile.email,
      keyboardType: 'email-address',
      disabled: isLocked,
    },
    {
      ...plain,
      id: 'mobileNumber',
      label: texts.mobileNumber,
      value: String(profile.mobileNumber),
      keyboardType: 'phone-pad',
      disabled: isLocked,
      hidden: AppHelper.isPeitrend(),
    },
    { id: 'userName', label: texts.userId, value: String(profile.userName), disabled: true },
    {
      id: 'password',
      label: texts.password,
      value: storedPassword(profile),
      type: InputType.PASSWORD,
      mandatory: !isSalted,
      autoCorrect: false,
      disabled: user.disablePasswordChange() || isSalted,
      hidden: user.disablePasswordChange() && isSalted,
    },
    ...userFieldsOf(profile).map(userFieldRow),
  ];
}

export const getUserFirstClassFields = () => ['firstName', 'lastName', 'email', 'mobileNumber'];

const isFirstClass = ({ id }: InputConfig) => getUserFirstClassFields().includes(String(id));

/** Whether the organisation lets learners edit this row. The row's own `disabled` counts as well. */
export function canEditInputField(config: InputConfig): boolean {
  const settings = ApplicationSettingsHelper;
  const isPassword = config.id === 'password';
  if (settings.canEditOnlyPassword) return isPassword;
  if (settings.isPictureOnlyEditable) return false;
  const isLockedFirstClass = settings.disallowUserFirstClassFieldsUpdate && isFirstClass(config);
  if (settings.disallowUserDefinedFieldsUpdate) {
    return isPassword || (isFirstClass(config) && !isLockedFirstClass);
  }
  return !isLockedFirstClass;
}

export const canEditProfilePicture = () =>
  ApplicationSettingsHelper.isPictureOnlyEditable || !ApplicationSettingsHelper.canEditOnlyPassword;

const isEmpty = ({ type, value, selectedValue }: InputConfig) =>
  type === InputType.DROPDOWN ? selectedValue === '' || selectedValue == null : value.trim() === '';

/** The index of the first mandatory row that the learner has left empty, but could fill in; -1 if there is none. */
export const findMissingRow = (rows: InputConfig[]) =>
  rows.findIndex((row) => row.mandatory && isEmpty(row) && !row.disabled && canEditInputField(row));
