import { expect, it } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { textToBase64 } from '../../core/lib/base64';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { CorpUser } from '../../models/user/CorpUser';
import { canEditInputField, findMissingRow, getModifiedProfileDataForInput } from './profileForm';
import { pictureToSend, profileBody } from './requests';

const listField = (more = {}) => ({
  fieldId: 7,
  fieldName: 'Cost Centre Head',
  fieldType: 'List',
  fieldValue: '2',
  isMandatory: true,
  allowedValues: [
    { listItemId: 1, listItemValue: 'Ann' },
    { listItemId: 2, listItemValue: 'Bo' },
  ],
  ...more,
});
const profileOf = (field = {}) =>
  new CorpUser({
    firstName: 'Ann',
    password: textToBase64('Grün-123'),
    organizationalMetaDataFields: [
      { fieldId: 6, fieldName: 'Region', fieldType: 'String', fieldValue: 'North' },
      listField(field),
    ],
  });

const signIn = (entitlements = {}) =>
  signInWith(
    { 33: { appEntitlements: entitlements } },
    {
      userId: 5,
      disableProfileEdit: () => false,
      disablePasswordChange: () => false,
      isPasswordSalted: () => false,
    },
  );

it('sends an unchanged form with the values that it shows', () => {
  signIn();
  const profile = profileOf();
  const body = profileBody(profile, getModifiedProfileDataForInput(profile), null);
  expect(body).toMatchObject({ userId: 5, password: 'Grün-123', region: 'North', cost_Centre_Head: '2' });
  expect(body.organizationalMetaDataFields[1]).toMatchObject({ fieldValue: 2, allowedValues: [] });
});

it('has no "null" for a field without a name, which screen readers would read out', () => {
  signIn();
  const row = getModifiedProfileDataForInput(profileOf({ fieldName: null })).find(({ id }) => id === 7);
  expect(row).toMatchObject({ label: '', value: 'Bo' });
});

it.each([
  ['mobileNumber', '\u202a+49 1555 000001\u202c', '+49 1555 000001'],
  ['mobileNumber', '٤٩١٥٥٥', '491555'],
  ['email', '\u202aada@acme.example\u202c ', 'ada@acme.example'],
])('sends codes to the %s that was copied or typed as %j', (id, value, sent) => {
  signIn();
  const rows = getModifiedProfileDataForInput(profileOf()).map((row) =>
    row.id === id ? { ...row, value } : row,
  );
  expect(profileBody(profileOf(), rows, null)).toHaveProperty(id, sent);
});

it.each([
  ['keeps a list value that is no longer offered', '9', {}, '9'],
  ['empties a list that the learner has cleared', '2', { selectedValue: '' }, ''],
])('%s', (_, fieldValue, entered, expected) => {
  signIn();
  const profile = profileOf({ fieldValue });
  const rows = getModifiedProfileDataForInput(profile).map((row) =>
    row.id === 7 ? { ...row, ...entered } : row,
  );
  expect(profileBody(profile, rows, null).organizationalMetaDataFields[1].fieldValue).toBe(expected);
});

it('finds mandatory rows without a text or a valid choice', () => {
  signIn();
  const rows = getModifiedProfileDataForInput(profileOf());
  expect(findMissingRow(rows)).toBe(-1);
  expect(findMissingRow(getModifiedProfileDataForInput(profileOf({ fieldValue: '9' })))).toBe(7);
  expect(findMissingRow(rows.map((row) => (row.id === 7 ? { ...row, selectedValue: '' } : row)))).toBe(7);
  expect(findMissingRow([{ ...rows[0], value: '  ' }, ...rows.slice(1)])).toBe(0);
});

it('asks nobody for a field that they can’t fill in', () => {
  signIn({ canEditOnlyPassword: true });
  ApplicationSettingsHelper.resetApplicationSettings();
  expect(findMissingRow(getModifiedProfileDataForInput(profileOf({ fieldValue: null })))).toBe(-1);
});

it.each([
  [{}, ['firstName', 'password', 7]],
  [{ canEditOnlyPassword: true, isPictureOnlyEditable: true }, ['password']],
  [{ isPictureOnlyEditable: true }, []],
])('with %o, learners can edit %o', (entitlements, editable) => {
  signIn(entitlements);
  ApplicationSettingsHelper.resetApplicationSettings();
  const rows = getModifiedProfileDataForInput(profileOf());
  const asked = rows.filter(({ id }) => ['firstName', 'password', 7].includes(id));
  expect(asked.filter(canEditInputField).map(({ id }) => id)).toEqual(editable);
});

it('sends a new picture as Base64 text and a stored one as its address', () => {
  expect(pictureToSend('data:image/png;base64,QUJD')).toBe('QUJD');
  expect(pictureToSend('https://files.test/me.png')).toBe('https://files.test/me.png');
  expect(pictureToSend('')).toBeNull();
  expect(() => pictureToSend('data:image/png;base64,')).toThrow();
});
