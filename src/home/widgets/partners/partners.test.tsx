import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { AppHelper } from '../../../core/AppHelper';
import { ApplicationSettingId } from '../../../core/settings/ids';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { queryClient } from '../../../ui/lists/queryClient';
import { LearningPartnersWidget } from './LearningPartnersWidget';
import { openPartnerSearch } from './openPartnerSearch';

const navigation = fakeNavigation({ navigate: vi.fn() });
const server = fakeServer();

const user = { userId: 7, isLoggingEnabled: () => false, isNLPSearchEnabled: () => true };
const search = (provider: string) => ({
  [ApplicationSettingId.NLP_SEARCH_CONFIGURATION]: { searchConfiguration: { provider } },
});

beforeEach(() => {
  vi.clearAllMocks();
  signInWith(search('lumetta'), user);
});
afterEach(() => {
  queryClient.clear();
  vi.restoreAllMocks();
});

const partner = { partnerId: 15, partnerName: 'EdX', partnerKeyword: 'edx', searchFilter: '' };

it('looks for a provider by its name, or by its number where it passes on the courses of others', () => {
  openPartnerSearch(partner, navigation);
  expect(navigation.navigate.mock.calls[0][1]).toMatchObject({
    searchText: '',
    newSearchParam: { filters: [{ options: [{ value: 'edx', isSelected: true }] }], searchParam: '' },
    additionalNewSearchParam: null,
  });
  signInWith(search('other'), user);
  openPartnerSearch({ ...partner, searchFilter: '{"fieldName":"aggregator_id"}' }, navigation);
  expect(navigation.navigate.mock.calls[1][1]).toMatchObject({
    searchText: 'edx',
    newSearchParam: {},
    additionalNewSearchParam: { field: 'aggregator_id', value: '15', type: 'exact' },
  });
});

it('offers a retry when the providers could not be loaded', async () => {
  server.refuse('', 500);
  render(<LearningPartnersWidget navigation={navigation} title="Partners" />);
  const retry = await screen.findByRole('button', { name: 'Try again' });
  expect(screen.queryByRole('progressbar')).toBeNull();

  const partners = [
    { ...partner, partnerCaption: 'Courses for free', moduleCount: 1 },
    { partnerId: 18, partnerCaption: 'Nothing to find', moduleCount: 0, partnerKeyword: '' },
  ];
  server.answer('', partners);
  fireEvent.click(retry);
  fireEvent.click(await screen.findByText('Nothing to find'));
  expect(navigation.navigate).not.toHaveBeenCalled();
  fireEvent.click(screen.getByText('Courses for free'));
  expect(navigation.navigate).toHaveBeenCalledTimes(1);
  expect(server.sent[0].path).toContain('getLearningPartners?isUserOnNewSearch=true');
});

it('shows the list that an edition maintains by hand, and nothing at all without it', async () => {
  vi.spyOn(AppHelper, 'isGaskel').mockReturnValue(true);
  server.answer('', [{ searchString: 'first' }, { searchString: 'second' }]);
  const { unmount } = render(<LearningPartnersWidget navigation={navigation} />);
  fireEvent.click(await screen.findByRole('button', { name: 'second' }));
  expect(navigation.navigate.mock.calls[0][1]).toMatchObject({ searchText: 'second' });
  unmount();
  queryClient.clear();

  server.refuse('', 404);
  const { container } = render(<LearningPartnersWidget navigation={navigation} />);
  await vi.waitFor(() => expect(container.textContent).toBe(''));
});
