import { act, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { ESignature } from './ESignature';

const server = fakeServer();
const waitingFor = (entityName: string) => ({ data: [{ entityId: 1, entityName }], isTruncated: false });

it('lists in the morning what waits for a signature since the night', async () => {
  signInWith({}, { userId: 7 });
  vi.spyOn(ApplicationSettingsHelper, 'getEsignApiUrl', 'get').mockReturnValue('https://esign.test');
  server.answer('signatures/pending', waitingFor('Ropes'));
  render(<ESignature navigation={fakeNavigation()} route={{ key: 'a', name: 'a' } as any} />);
  await screen.findByText('Ropes');
  server.answer('signatures/pending', waitingFor('Ladders'));
  act(() => fireRefreshEvents('cameBackAfterLong'));
  expect(await screen.findByText('Ladders')).toBeTruthy();
});
