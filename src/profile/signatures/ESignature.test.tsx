import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { ESignature } from './ESignature';

vi.mock('../../ui/lists/List', () => ({
  List: ({ items, renderItem, loadNextPage }: any) => (
    <>
      {items.map((item: any) => (
        <div key={item.entityId}>{renderItem({ item })}</div>
      ))}
      <button type="button" onClick={loadNextPage}>
        Scroll on
      </button>
    </>
  ),
}));

const server = fakeServer();
const waitingFor = (first: string, second: string) => {
  server.answer('offset=0', { data: [{ entityId: 1, entityName: first }], isTruncated: true });
  server.answer('offset=1', { data: [{ entityId: 2, entityName: second }], isTruncated: false });
};

it('lists in the morning what waits for a signature since the night, and keeps the reader’s place', async () => {
  signInWith({}, { userId: 7 });
  vi.spyOn(ApplicationSettingsHelper, 'getEsignApiUrl', 'get').mockReturnValue('https://esign.test');
  waitingFor('Ropes', 'Knots');
  render(<ESignature navigation={fakeNavigation()} route={{ key: 'a', name: 'a' } as any} />);
  await screen.findByText('Ropes');
  fireEvent.click(screen.getByText('Scroll on'));
  await screen.findByText('Knots');
  waitingFor('Ladders', 'Hooks');
  act(() => fireRefreshEvents('cameBackAfterLong'));
  expect(await screen.findByText('Hooks')).toBeTruthy();
  expect(screen.getByText('Ladders')).toBeTruthy();
});
