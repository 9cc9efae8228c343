import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { ApplicationSettingId } from '../../../core/settings/ids';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { CustomModuleWidget } from './CustomModuleWidget';

vi.mock('../../../ui/lists/List', () => ({
  List: ({ items, loadNextPage }: any) => (
    <button type="button" onClick={loadNextPage}>
      {`${items.length} modules`}
    </button>
  ),
}));

const server = fakeServer();

it('asks only for the first modules of a strip, also after the page with the whole list was open', async () => {
  const dashboardConfig = { customModulesCount1: { enabled: true, url: 'api/custom' } };
  signInWith(
    { [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements: { dashboardConfig } } },
    { userId: 7 },
  );
  server.answer('', {});
  server.answer('api/custom', ({ body }) => ({
    totalRecordsCount: 100,
    results: Array.from({ length: body.pageSize }, (_, row) => ({ moduleId: body.skipCount + row + 1 })),
  }));
  const asked = () => server.sent.filter(({ path }) => path.includes('api/custom')).length;
  const list = { navigation: fakeNavigation(), url: 'api/custom', params: { kind: 1 }, apiCallType: 'POST' };
  render(<CustomModuleWidget {...(list as any)} horizontal />);
  const page = render(<CustomModuleWidget {...(list as any)} horizontal={false} />);
  fireEvent.click(await screen.findByText('10 modules'));
  await screen.findByText('20 modules');
  page.unmount();

  const before = asked();
  act(() => fireRefreshEvents('enrolled'));
  await waitFor(() => expect(asked()).toBeGreaterThan(before));
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(asked()).toBe(before + 1);
});
