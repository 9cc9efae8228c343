import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { OrganizationLink } from './OrganizationArea';

const { keys } = StorageHelper;

it('leads from an organisation’s edition back to the app’s own, without the edition’s stored sign-in', async () => {
  const restart = vi.spyOn(LocalesHelper, 'reloadJSContext').mockImplementation(() => undefined);
  AppSwitchDataHelper.setWhiteLabelAppConfig({ ISSPECIFIC: 'true' });
  await AppSwitchDataHelper.setAppSwitchStatus(true);
  await StorageHelper.setItem(keys.keyRefreshToken, 'kept');
  render(<OrganizationLink loginDetails={{} as any} updateState={vi.fn()} />);
  fireEvent.click(screen.getByTestId('organization-login'));
  await vi.waitFor(() => expect(restart).toHaveBeenCalledTimes(1));
  expect(await StorageHelper.getItemOrNull(keys.keyIsSwitchedFromWhiteLabelApp)).toBeNull();
  expect(await StorageHelper.getItemOrNull(keys.keyRefreshToken)).toBeNull();
});
