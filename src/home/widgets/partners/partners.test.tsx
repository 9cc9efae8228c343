import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../../test/signInWith';
import { AppHelper } from '../../../core/AppHelper';
import { session } from '../../../core/session/session';
import { ApplicationSettingId } from '../../../core/settings/ids';
import { queryClient } from '../../../ui/lists/queryClient';
import { LearningPartnersWidget } from './LearningPartnersWidget';
import { openPartnerSearch } from './openPartnerSearch';

const navigation = { navigate: vi.fn() };
let answer: () => Response;
let asked: string[];

const user = { userId: 7, isLoggingEnabled: () => false, isNLPSearchEnabled: () => true };
const search = (provider: string) => ({
  [ApplicationSettingId.NLP_SEARCH_CONFIGURATION]: { searchConfiguration: { provider } },
});

beforeEach(() => {
  vi.clearAllMocks();
  asked = [];
  session.setApiUrl({ apiUrl: 'https://api.test/' });
  signInWith(search('lumetta'), user);
  vi.stubGlobal('fetch', async (url: string) => {
    asked.push(url);
    return answer();
  });
});
afterEach(() => {
  queryClient.clear();
  vi.unstubAllGlobals();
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

it('offers to ask again when the providers could not be loaded', async () => {
  answer = () => new Response('', { status: 500 });
  render(<LearningPartnersWidget navigation={navigation} title="Partners" />);
  const retry = await screen.findByRole('button', { name: 'Try again' });
  expect(screen.queryByRole('progressbar')).toBeNull();

  const partners = [
    { ...partner, partnerCaption: 'Courses for free', moduleCount: 1 },
    { partnerId: 18, partnerCaption: 'Nothing to find', moduleCount: 0, partnerKeyword: '' },
  ];
  answer = () => new Response(JSON.stringify(partners));
  fireEvent.click(retry);
  fireEvent.click(await screen.findByText('Nothing to find'));
  expect(navigation.navigate).not.toHaveBeenCalled();
  fireEvent.click(screen.getByText('Courses for free'));
  expect(navigation.navigate).toHaveBeenCalledTimes(1);
  expect(asked[0]).toContain('getLearningPartners?isUserOnNewSearch=true');
});

it('shows the list that an edition keeps by hand, and nothing at all without it', async () => {
  vi.spyOn(AppHelper, 'isGaskel').mockReturnValue(true);
  answer = () => new Response(JSON.stringify([{ searchString: 'first' }, { searchString: 'second' }]));
  const { unmount } = render(<LearningPartnersWidget navigation={navigation} />);
  fireEvent.click(await screen.findByRole('button', { name: 'second' }));
  expect(navigation.navigate.mock.calls[0][1]).toMatchObject({ searchText: 'second' });
  unmount();
  queryClient.clear();

  answer = () => new Response('', { status: 404 });
  const { container } = render(<LearningPartnersWidget navigation={navigation} />);
  await vi.waitFor(() => expect(container.textContent).toBe(''));
});
