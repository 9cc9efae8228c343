import { expect, it, vi } from 'vitest';
import { processorTime } from '../../../test/processorTime';
import { textToBase64 } from '../../core/lib/base64';
import { ApiHelper } from './ApiHelper';
import { getDeepLinkParamsFromUrl } from './getDeepLinkParamsFromUrl';
import { checkIsGuestUrl } from './urlRouteTypes';

const HOST = 'https://learn.example';
const artifact = textToBase64(encodeURIComponent(JSON.stringify({ moduleId: 9 })));
const target = textToBase64(`${HOST}/skill/5`);

it.each<[path: string, params: object]>([
  ['/l/module/123/overview', { moduleType: 1, moduleId: '123' }],
  ['/l/module/join/livesession/77/abc', { moduleType: 2, moduleId: '77' }],
  ['/module/vadorizezu/join/8', { moduleType: 2, moduleId: '8' }],
  ['/classroom/quorbia/join/31/x', { providerSessionId: '31' }],
  [`/artifact/${artifact}`, { moduleType: 5, moduleId: 9, categoryId: null, viewSource: null }],
  ['/artifact/broken!', {}],
  ['/journey/ABC', { journeyId: 'abc' }],
  [
    '/l/LandingPage/M7?viewSource=Home&categoryId=C1',
    {
      moduleId: 'm7',
      categoryId: 'C1',
      viewSource: 'Home',
      canNavigateToModuleDetailsView: true,
    },
  ],
  ['/l/landingPage/fullscreen/learningRecommendations', { recommendedViewAll: true }],
  ['/l/landingpage/fullscreen/pendingCourses', { isTodoListLanding: true }],
  ['/l/landingpage/fullscreen/learningRecommendations', {}],
  ['/skill/', {}],
  ['/buzz', {}],
  ['/l/contentCollection?from=mail', {}],
  ['/l/contentCollection/8/a', { isContentCollection: true, collectionId: '8/a' }],
  ['/journey', {}],
  ['/module/', {}],
  ['/programs/0/buzz/44', { buzzId: '44', programId: 0, contextId: 0 }],
  [
    `/adoptionlogger/mail/eu/12/${target}`,
    {
      viewSource: 'mail',
      region: 'eu',
      entityId: '12',
      identifier: null,
      redirectUrl: `${HOST}/skill/5`,
      isAdoptionLogger: true,
    },
  ],
  ['/#!/forms/abc/1', { isForms: true, formData: 'abc/1' }],
  ['/login#!/forms/abc/1', { isForms: true, formData: 'abc/1' }],
  ['/something/else', {}],
  // Links in mails get additional queries.
  ['/l/module/123?utm_source=mail', { moduleType: 1, moduleId: '123' }],
  ['/?lang=en#!/journey/ABC/?utm_source=a/b', { journeyId: 'abc' }],
  ['/skill/5?from=/skill/list#top', { skillId: '5' }],
  ['/login?lang=en&next=/skill/5&utm_source=mail', { skillId: '5' }],
  ['/programs/0/buzz/44?a=1', { buzzId: '44', programId: 0, contextId: 0 }],
  ['/l/contentCollection/8?a=1', { isContentCollection: true, collectionId: '8' }],
])('reads what the link %s opens', (path, params) => {
  expect(getDeepLinkParamsFromUrl(HOST + path)).toEqual(params);
});

it('recognises a guest’s link to a live session by its number and token', () => {
  expect(checkIsGuestUrl(`${HOST}/livesession/42/${textToBase64('{"a":1}')}`)).toBe(true);
  expect(checkIsGuestUrl(`${HOST}/livesession/42/${textToBase64('{"a":1}')}?from=mail`)).toBe(true);
  expect(checkIsGuestUrl(`${HOST}/livesession/`)).toBe(false);
  expect(checkIsGuestUrl(`${HOST}/l/module/join/livesession/42/`)).toBe(false);
  expect(checkIsGuestUrl(`${HOST}/livesession/42/not-a-token`)).toBe(false);
  const since = processorTime();
  expect(checkIsGuestUrl(`${HOST}/livesession/${'1/'.repeat(250_000)}!`)).toBe(false);
  expect(processorTime() - since).toBeLessThan(1000);
});

it.each([
  ['learn.nordwind.example', true],
  ['HTTPS://Learn.Nordwind.example/a?b=1#c', true],
  ['999.1.1.1:8080', true],
  ['korval.c', false],
  ['learn nordwind.example', false],
  ['nordwind.example/a!', false],
])('checks whether %s is a web address: %s', (address, isValid) => {
  expect(ApiHelper.validURL(address)).toBe(isValid);
});

it('writes a time period with its values encoded', () => {
  const { buildTimePeriodQueryString } = ApiHelper;
  expect(buildTimePeriodQueryString('', 'a & b')).toBe('?toTimePeriod=a%20%26%20b');
  expect(buildTimePeriodQueryString('1', '2')).toBe('?fromTimePeriod=1&toTimePeriod=2');
  expect(buildTimePeriodQueryString('', '')).toBe('');
});

it.each([
  ['/go/1', '/module/7', `${HOST}/module/7`],
  ['/go/1', '/go/1', 'nil'],
  // The same address, written as it was sent.
  ['?course=a|b#top', '/?course=a%7Cb', 'nil'],
])('finds out where the link %s redirects to, if %s answers: %s', async (link, answering, target) => {
  vi.stubGlobal('fetch', async () => ({ url: HOST + answering, text: async () => '' }));
  expect(await ApiHelper.getRedirectUrl(HOST + link)).toBe(target);
  vi.unstubAllGlobals();
});
