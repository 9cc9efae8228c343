import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { session } from '../../core/session/session';
import { ApplicationSettingId } from '../../core/settings/ids';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { buildSettings } from '../../platform/buildSettings';
import { links } from '../../platform/links';
import { canShowAppSwitchModal, getDateDiff, getSwitchDateText } from './appSwitchSchedule';
import { findMeeting, LiveSessionProviderStatus } from './findMeeting';
import { initAppSwitchDynamicUrl } from './initAppSwitchDynamicUrl';
import { readLaunchNotification } from './launchNotification';
import { getReporteesMappedOn, getStandaloneSurvey } from './requests';
import { getSurveyMessage } from './surveyMessage';

const server = fakeServer({
  evaluationMicroServiceAPIUrl: 'https://evaluation.test/',
  liveMicroServiceAPIUrl: 'https://live.test/',
});

beforeEach(() => signInWith({}, { userId: 7 }));
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

it('encodes the date when it asks for new reportees', async () => {
  server.answer('', { data: [{ userName: 'kofi', userFullName: 'Kofi Mensah' }], isTruncated: true });
  const page = await getReporteesMappedOn('2024-03-05T10:00:00+05:30&Offset=9', 25);
  expect(page).toMatchObject({ items: [{ userName: 'kofi' }], hasMore: true });
  const query = new URL(server.sent[0].url).searchParams;
  expect([query.get('MappedOn'), query.getAll('Offset')]).toEqual([
    '2024-03-05T10:00:00+05:30&Offset=9',
    ['25'],
  ]);
  server.answer('', null);
  await expect(getReporteesMappedOn('2024-03-05', 0)).rejects.toBeTruthy();
});

it('separates mandatory surveys from optional ones', async () => {
  const survey = (evaluationId: number, evaluationType: number, isMandatory: boolean) => ({
    evaluationId,
    evaluationType,
    isMandatory,
  });
  server.answer('', [survey(1, 1, false), survey(2, 2, true), survey(3, 1, true)]);
  expect(await getStandaloneSurvey()).toEqual({
    mandatorySurveys: [survey(3, 1, true)],
    optionalSurveys: [survey(1, 1, false)],
  });
});

const { SUCCESS, NO_ACCESS, NOT_STARTED, FAILURE } = LiveSessionProviderStatus;
const refused = (rest: string) => `https://${buildSettings.MEET_HOST}/unsupported?x=1${rest}`;

it.each<[string, { status?: number; body: unknown }, string, object]>([
  ['a link', { body: '"https://go.test/1"' }, 'https://meet.test/abc', { address: 'https://meet.test/abc' }],
  [
    'a page that names the meeting',
    { body: '"https://go.test/1"' },
    refused('&ref=https://meet.test/a%20b&ref=c'),
    { address: 'https://meet.test/a%20b' },
  ],
  ['a page that names none', { body: '"https://go.test/1"' }, refused('&ref='), { status: FAILURE }],
  [
    'a page that names another app',
    { body: '"https://go.test/1"' },
    refused('&ref=intent://pay'),
    { status: FAILURE },
  ],
  ['no link', { body: 'null' }, '', { status: NO_ACCESS }],
  ['a session to come', { status: 400, body: { errorCode: 'JS_Common_301' } }, '', { status: NOT_STARTED }],
  ['a refusal in HTML', { status: 400, body: '<p>no</p>' }, '', { status: FAILURE }],
])('finds a classroom meeting: %s', async (_, reply, url, expected) => {
  server.answer('https://live.test', () => {
    const { status, body } = reply;
    return new Response(typeof body === 'string' ? body : JSON.stringify(body), { status });
  });
  server.answer('https://go.test', () => Object.defineProperty(new Response(''), 'url', { value: url }));
  expect(await findMeeting('4')).toEqual({ status: SUCCESS, ...expected });
  for (const { url: asked, headers } of server.sent.slice(1)) {
    expect([asked, 'Access-Token' in headers]).toEqual(['https://go.test/1', false]);
  }
});

const moveOn = (getAppSwitchDate: string, userId = 7) =>
  signInWith(
    { [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements: { getAppSwitchDate } } },
    { userId },
  );

it('announces the move to another app once for each reminder, and at every start from the day of the move on', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const at = async (date: string) => {
    vi.setSystemTime(new Date(`${date}T12:00:00.000Z`));
    return [getDateDiff(), await canShowAppSwitchModal()];
  };
  moveOn('2025-03-20');
  expect(await at('2025-02-28')).toEqual([20, false]);
  expect(await at('2025-03-05')).toEqual([15, true]);
  expect(await at('2025-03-06')).toEqual([14, false]);
  expect(await at('2025-03-11')).toEqual([9, true]);
  expect(await at('2025-03-17')).toEqual([3, true]);
  expect(await at('2025-03-17')).toEqual([3, false]);
  moveOn('2025-03-20', 8);
  expect(await at('2025-03-14')).toEqual([6, true]);
  expect(await at('2025-03-24')).toEqual([-4, true]);
  expect(await at('2025-03-24')).toEqual([-4, true]);
  for (const none of ['', 'soon']) {
    moveOn(none);
    expect([await canShowAppSwitchModal(), getSwitchDateText()]).toEqual([false, '']);
  }
});

it.each([
  ['2025-03-01T12:00', '1st March 2025'],
  ['2025-11-12T12:00', '12th November 2025'],
  ['2025-01-22T12:00', '22nd January 2025'],
  ['2025-12-23T12:00', '23rd December 2025'],
])('writes the day of the move: %s', (date, text) => {
  moveOn(date);
  expect(getSwitchDateText()).toBe(text);
});

it('opens the other app with this edition’s configuration, or says that it failed', async () => {
  const open = vi.spyOn(links, 'open').mockResolvedValue(true);
  server.answer('', { shortLink: 'https://short.test/a' });
  vi.spyOn(session, 'isTrustedUrl').mockReturnValue(true);
  session.storeUserToken('token');
  await initAppSwitchDynamicUrl();
  session.storeUserToken('');
  expect(open).toHaveBeenCalledWith('https://short.test/a');
  const { dynamicLinkInfo } = server.sent[0].body;
  const [, payload] = dynamicLinkInfo.link.split('/appswitch/');
  const {
    STORAGE_PASS_PHRASE,
    ENCRYPTION_KEY,
    ENCRYPTION_IV,
    LINK_SHORTENER_KEY,
    REMOTE_LOG_TOKEN,
    ...rest
  } = buildSettings;
  expect(AppSwitchDataHelper.decodeAppSwitchPayload(payload)).toEqual(rest);
  expect(server.sent[0].headers).not.toHaveProperty('Access-Token');
  server.answer('', {});
  await initAppSwitchDynamicUrl();
  expect(open).toHaveBeenCalledTimes(1);
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
});

it.each([
  [false, 3, 'Please take a moment for “Knots”.'],
  [false, 1, ''],
  [true, 4, 'Mr Okafor would like your feedback. Please take “Knots” from 5 Mar 2024.'],
  [true, 2, ''],
])('words a feedback survey (school: %s, about: %i)', (isForSchool, contextType, text) => {
  const survey = {
    previewUrl: '',
    feedbackName: 'Knots',
    teacherName: 'Mr Okafor',
    launchedDate: '2024-03-05',
  };
  expect(getSurveyMessage({ ...survey, contextType }, isForSchool)).toBe(text);
});

it('reads the notification that started the app, but no other record under the same key', async () => {
  const key = StorageHelper.keys.keyLastInitialNotificationData;
  const record = { eventType: '5', eventData: '{"mappedOn":"2024-03-05"}', title: '<b>3 people</b> are new' };
  await StorageHelper.setItem(key, record);
  expect(await readLaunchNotification()).toMatchObject({ title: '3 people are new', mappedOn: '2024-03-05' });
  await StorageHelper.setItem(key, { ...record, isQuitStateNavigation: true });
  expect(await readLaunchNotification()).toBeNull();
});
