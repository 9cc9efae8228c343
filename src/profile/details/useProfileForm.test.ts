import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { CorpUser } from '../../models/user/CorpUser';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { useProfileForm } from './useProfileForm';

// `useLeaveConfirmation` needs a navigator around it, and has its own test.
vi.mock('../../ui/useLeaveConfirmation', () => ({ useLeaveConfirmation: () => () => undefined }));
const server = fakeServer();

const record = { userId: 5, firstName: 'Mila', password: 'QQ==', userImage: 'https://files.test/1.png' };

function visit(found: object = record) {
  const no = () => false;
  signInWith({}, { userId: 5, disableProfileEdit: no, disablePasswordChange: no, isPasswordSalted: no });
  const header: { onPress?: () => void } = {};
  const navigation = fakeNavigation({ setParams: (params: object) => Object.assign(header, params) });
  const profile = new CorpUser(found);
  const options = { profile, navigation, onMissing: vi.fn(), onSaved: vi.fn() };
  const { result, unmount } = renderHook(() => useProfileForm(options));
  return { header, options, result, unmount };
}
function open() {
  const visited = visit();
  act(() => visited.header.onPress!());
  return visited;
}

it('can’t be edited while it is being saved, but again after a failure', async () => {
  const { header, options, result } = open();
  expect(result.current.isEditing).toBe(true);
  server.answer('getUserInfo', record);
  server.refuse('saveUser');
  act(() => header.onPress!());
  expect(result.current.isEditing).toBe(false);
  await waitFor(() => expect(result.current.isEditing).toBe(true));
  expect(options.onSaved).not.toHaveBeenCalled();
});

it('keeps changes made on another device, and shows them after saving', async () => {
  const { header, options, result } = open();
  const newest = { lastName: 'Berg', password: 'Qg==', userImage: 'https://files.test/2.png' };
  server.answer('getUserInfo', { ...record, ...newest });
  server.answer('saveUser', true);
  act(() => result.current.changeInputValue('Milena', 'firstName'));
  act(() => header.onPress!());
  await waitFor(() => expect(options.onSaved).toHaveBeenCalled());
  const merged = { firstName: 'Milena', lastName: 'Berg', password: 'B' };
  expect(server.bodyOf('saveUser')).toMatchObject({ ...merged, userImage: newest.userImage });
  const shown = Object.fromEntries(result.current.rows.map(({ id, value }) => [id, value]));
  expect(shown).toMatchObject(merged);
  expect(result.current.picture).toBe(newest.userImage);
});

it('keeps earlier changes in the next save while the server still returns the old profile', async () => {
  const { header, options, result } = open();
  const region = { fieldId: 6, fieldName: 'Region', fieldType: 'String', fieldValue: 'North' };
  // A function, so that each reply is a new object.
  server.answer('getUserInfo', () => ({ ...record, organizationalMetaDataFields: [region] }));
  server.answer('saveUser', true);
  const save = async (value: string, id: string | number, times: number) => {
    act(() => result.current.changeInputValue(value, id));
    act(() => header.onPress!());
    await waitFor(() => expect(options.onSaved).toHaveBeenCalledTimes(times));
    await waitFor(() => expect(result.current.isEditing).toBe(false));
    act(() => header.onPress!());
  };
  act(() => result.current.setPicture('data:image/png;base64,AAAA'));
  await save('secret', 'password', 1);
  await save('Milena', 'firstName', 2);
  await save('South', 6, 3);
  await save('Berg', 'lastName', 4);
  const all = {
    firstName: 'Milena',
    lastName: 'Berg',
    password: 'secret',
    userImage: 'AAAA',
    region: 'South',
  };
  expect(server.bodyOf('saveUser')).toMatchObject(all);
});

it('restores unsent entries of an ended session, but no passwords and nothing that was changed elsewhere since', () => {
  const { result, unmount } = open();
  const entered = { firstName: 'Milena', lastName: 'Berg', password: 'secret' };
  for (const [id, value] of Object.entries(entered)) act(() => result.current.changeInputValue(value, id));
  act(() => result.current.setPicture('data:image/png;base64,AAAA'));
  unmount();
  const next = visit({ ...record, lastName: 'Holm' });
  expect(next.result.current.picture).toBe('data:image/png;base64,AAAA');
  const shown = Object.fromEntries(next.result.current.rows.map(({ id, value }) => [id, value]));
  expect(shown).toMatchObject({ firstName: 'Milena', lastName: 'Holm', password: 'A' });
  expect(next.result.current.isEditing).toBe(true);
});
