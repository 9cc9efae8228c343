import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { getQuantitativeScore, getRoundedTimeAndUnit, kpiResultText } from '../../core/display/roundedValues';
import { session } from '../../core/session/session';
import { ApplicationSettingId } from '../../core/settings/ids';
import { ModuleTypes } from '../../models/module/moduleTypes';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { getBanners } from './getBanners';
import { type ActionConfig, handleActionConfigPress } from './handleActionConfigPress';

beforeEach(() => {
  session.setApiUrl({ apiUrl: 'https://api.test/' });
  signInWith({}, { userId: 7, firstName: 'Ann' });
});
afterEach(() => {
  vi.unstubAllEnvs();
  vi.useRealTimers();
});

it.each([
  [150.4, 150],
  [100, 100],
  [99.96, 100],
  ['45.678', 45.7],
  [9, 9],
  [5.678, 5.68],
  [undefined, 0],
])('rounds the score %s to %s', (score, rounded) => expect(getQuantitativeScore(score)).toBe(rounded));

it('writes a KPI result, also one that is a word', () =>
  expect([2.7666666666666333, '8.2500', 'Good', ''].map(kpiResultText)).toEqual([
    '2.77',
    '8.25',
    'Good',
    '',
  ]));

it.each([
  [undefined, '0 mins'],
  [1, '1 min'],
  [59.6, '60 mins'],
  [60, '1 hr'],
  [65, '1 hr'],
  [67, '1.1 hrs'],
  [119, '2.0 hrs'],
  [600_060, '10000+ hrs'],
])('shows %s minutes as %s', (minutes, shown) => {
  const { roundedTimeSpent, timeSpentUnitText } = getRoundedTimeAndUnit(minutes);
  expect(`${roundedTimeSpent} ${timeSpentUnitText}`).toBe(shown);
});

const enrolled = { moduleId: 5, isEnrolled: true, moduleType: 1, name: 'Knots' };

it.each<[string, ActionConfig, string | undefined, object?]>([
  ['an enrolled module', { moduleId: 5, searchString: 'x' }, RouteNames.ACTIVITIES_VIEW],
  [
    'any other module',
    { moduleId: 6, searchString: 'x' },
    RouteNames.MODULE_DETAILS_VIEW,
    { moduleData: { moduleId: 6 }, isFromNotification: true },
  ],
  [
    'a post before a skill',
    { buzzId: 3, programId: 2, skillId: 4 },
    RouteNames.BUZZ_VIEW,
    { buzzDetails: { buzzPostId: 3, programId: 2, contextId: 0 } },
  ],
  ['a skill when the search is empty', { searchString: '', skillId: 4 }, RouteNames.SKILL_SCREEN_VIEW],
  [
    'a page in the app before one in a tab',
    { androidUrl: 'https://api.test/{{userId}}', openInWebView: true, openInCustomTab: true },
    RouteNames.CUSTOM_WEB_URL_WITH_PARAMS_VIEW,
  ],
  ['nothing for another platform’s address', { iosUrl: 'https://a.test/', openInWebView: true }, undefined],
])('opens %s', (_what, config, route, params) => {
  vi.spyOn(PlatformHelper, 'isAndroid').mockReturnValue(true);
  const navigate = vi.fn();
  handleActionConfigPress(config, { navigation: fakeNavigation({ navigate }), modules: [enrolled] });
  expect(navigate.mock.calls[0]?.[0]).toBe(route);
  if (params) expect(navigate.mock.calls[0][1]).toEqual(params);
});

it('in a browser, opens another site in a window of its own', async () => {
  const open = vi.spyOn(window, 'open').mockReturnValue({} as Window);
  const navigate = vi.fn();
  const config = { androidUrl: 'https://other.test/?for={firstName}', openInWebView: true };
  handleActionConfigPress(config, { navigation: fakeNavigation({ navigate }) });
  await vi.waitFor(() => expect(open).toHaveBeenCalledWith('https://other.test/?for=Ann', '_blank'));
  expect(navigate).not.toHaveBeenCalled();
});

it('opens a partner’s course that runs inside the app there', async () => {
  const partnerMeta = JSON.stringify({ isHostedModule: true });
  vi.spyOn(AppHelper, 'getMoocProviders').mockReturnValue([{ partnerId: 4, partnerMeta }]);
  const navigate = vi.fn();
  const course = { ...enrolled, moduleType: ModuleTypes.MOOC, moocPartnerId: 4 };
  handleActionConfigPress({ moduleId: 5 }, { navigation: fakeNavigation({ navigate }), modules: [course] });
  await vi.waitFor(() => expect(navigate.mock.calls[0]?.[0]).toBe(RouteNames.ACTIVITIES_VIEW));
});

it('shows the banners that are meant for this person, in their order', () => {
  const banners = [
    null,
    { bannerId: 1, bannerOrder: 3 },
    { bannerId: 2, bannerOrder: 2 },
    { bannerId: 3 },
    { text: 'for all', bannerOrder: 1 },
  ];
  const audiences: Record<number, number[]> = { 1: [3, 5], 2: [4] };
  signInWith(
    {
      [ApplicationSettingId.LANDING_PAGE_WIDGET_CONFIGURATION]: {
        learnerLandingPage: { default: { banners } },
      },
    },
    {
      organizationalMetaDataFields: [{ fieldId: 7, fieldValue: '5' }],
      getTargetAudienceOfABanner: (id: number) =>
        audiences[id] && {
          udfAssociations: audiences[id].map((listItemId) => ({ fieldId: 7, listItemId })),
        },
    },
  );
  expect(AppHelper.getAppUser()).toBeTruthy();
  expect(getBanners().map(({ bannerId = 0 }) => bannerId)).toEqual([0, 1, 3]);
});
