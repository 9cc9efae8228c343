import { expect, test } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { formatTemplateText } from './termsText';
import { addUserFields } from './termsUserFields';

const server = fakeServer();

test('a person’s data is filled in and stands out; everything else stays as written', () => {
  const user = { firstName: 'Ann', getFullName: () => 'Ann Li' };
  expect(formatTemplateText('Dear %firstName%, 100% yours.', user)).toEqual([
    { text: 'Dear ', isBold: false },
    { text: 'Ann, ', isBold: true },
    { text: '100% yours. ', isBold: false },
  ]);
  expect(formatTemplateText('%team% %getFullName%', user)).toEqual([{ text: '    ', isBold: true }]);
});

test('fields of the organisation are read by their name and never replace what the user has', async () => {
  server.answer('getUserDefinedFieldsbyIds', [
    { fieldName: 'Business unit', allowedValues: [{ listItemId: 2, listItemValue: 'Projects' }] },
    { fieldName: 'Email', allowedValues: [{ listItemId: 1, listItemValue: 'wrong' }] },
  ]);
  const user: Record<string, any> = {
    email: 'ann@x.org',
    metaInformation: { business_unit: '2', email: 1, site: 4 },
    getLeaderboardConfiguration: () => ({ leaderboardFields: [{ fieldId: 5 }] }),
  };
  await addUserFields(user);
  expect(server.bodyOf('getUserDefinedFieldsbyIds')).toEqual([5]);
  expect(user).toMatchObject({ email: 'ann@x.org', business_unit: 'Projects', site: '' });
});
