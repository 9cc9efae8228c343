import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { CorpUser } from '../../models/user/CorpUser';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { useProfileForm } from './useProfileForm';

// It needs a navigator around it, and has a test of its own.
vi.mock('../../ui/useLeaveQuestion', () => ({ useLeaveQuestion: () => () => undefined }));
const server = fakeServer();

it('takes no typing while it is being saved, and again after a failure', async () => {
  const no = () => false;
  signInWith({}, { userId: 5, disableProfileEdit: no, disablePasswordChange: no, isPasswordSalted: no });
  const header: { onPress?: () => void } = {};
  const navigation = fakeNavigation({ setParams: (params: object) => Object.assign(header, params) });
  const profile = new CorpUser({ userId: 5, firstName: 'Mila', password: 'QQ==' });
  const options = { profile, navigation, onMissing: vi.fn(), onSaved: vi.fn() };
  const { result } = renderHook(() => useProfileForm(options));
  act(() => header.onPress!());
  expect(result.current.isEditing).toBe(true);
  server.refuse('saveUser');
  act(() => header.onPress!());
  expect(result.current.isEditing).toBe(false);
  await waitFor(() => expect(result.current.isEditing).toBe(true));
  expect(options.onSaved).not.toHaveBeenCalled();
});
