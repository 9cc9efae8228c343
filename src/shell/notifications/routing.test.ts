import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeStack } from '../../../test/fakeStack';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { registerFeatures } from '../../features';
import { notificationEventTypes as types } from '../../models/notificationEventTypes';
import { links } from '../../platform/links';
import type { PushMessage } from '../../platform/push';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { navigationRef } from '../navigation/navigationRef';
import { RouteNames } from '../RouteNames';
import { allFeatures } from '../registry';
import { PushNotificationsHelper } from './PushNotificationsHelper';

const navigation = fakeNavigation({ navigate: vi.fn(), goBack: vi.fn() });
const server = fakeServer({ lxpSkillServiceAPIUrl: 'https://skills.test/' });
const settled = () => new Promise((resolve) => setTimeout(resolve, 10));
const reply = (body: object | '', status = 200) => new Response(body && JSON.stringify(body), { status });

const message = (details: object, data: object = {}): PushMessage => ({
  messageId: 'm1',
  body: 'News',
  isLocal: false,
  data: { my_custom_data: JSON.stringify(details), ...data },
});

beforeEach(async () => {
  registerFeatures();
  await allFeatures();
  signInWith({}, { userId: 7, getKPIConfig: () => ({}) });
  server.answer('', null);
});
afterEach(() => void vi.clearAllMocks());

const { PENDING_ASSESSMENT_FEEDBACKS, ASSESSMENT_FEEDBACK_WEBVIEW } = RouteNames;
const { MODULE_DETAILS_VIEW, REVAMP_ACTIVITY_VIEW } = RouteNames;
const { CLASSROOM_MODULE_VIEW, DETAILED_SKILL_VIEW } = RouteNames;

const classroom = { moduleId: 5, skillId: 9, moduleName: 'Rescue' };

it.each<[string, object, string, object]>([
  [
    'a comment, with its details as text',
    { eventType: String(types.BUZZ_POST_COMMENT_RECEIVED), entityId: 3, eventData: '{"programId":4}' },
    'BuzzView',
    { buzzDetails: { buzzPostId: 3, programId: 4, contextId: 0 } },
  ],
  [
    'a confirmed place',
    { eventType: types.CLASSROOM_INVITE, eventData: { ...classroom, status: 'CONFIRMED' } },
    RouteNames.CLASSROOM_MODULE_VIEW,
    { selectedModule: classroom },
  ],
  [
    'a place on the waiting list',
    { eventType: types.CLASSROOM_INVITE, eventData: { status: 'waitlisted' } },
    RouteNames.DETAILED_SKILL_VIEW,
    { skillId: -1 },
  ],
  [
    'a deck of flashcards',
    {
      eventType: types.ACTIVITY_LAUNCHED,
      entityId: '6',
      eventData: { activityName: 'Knots', activityType: 12 },
    },
    RouteNames.REVAMP_ACTIVITY_VIEW,
    { selectedModule: { topic: { topicItemObject: { name: 'Knots', activityId: 6, activityType: 12 } } } },
  ],
  [
    'a course of a partner',
    { eventType: types.MOOC_MODULE_ASSIGNED, entityId: 8, eventData: { moduleName: 'Talks' } },
    RouteNames.MODULE_DETAILS_VIEW,
    { moduleData: expect.objectContaining({ moduleId: 8, moduleType: 3 }), isFromNotification: true },
  ],
  [
    'a form by its web address',
    { eventType: types.FORM_RESPONSE, eventData: { redirectURL: '/forms/abc' } },
    RouteNames.FLE_WEB_EXTERNAL_PAGE_VIEW,
    { isFromDeepLinking: true, formData: 'abc' },
  ],
  [
    'a form by the address of its action',
    { eventType: types.FORM_RESPONSE, actionUrl: 'response/7' },
    RouteNames.FLE_WEB_EXTERNAL_PAGE_VIEW,
    { isFromDeepLinking: true, formData: 'response/7' },
  ],
])('opens %s', async (_, details, route, params) => {
  PushNotificationsHelper.notify(message(details), { navigation });
  await vi.waitFor(() => expect(navigation.navigate.mock.calls).toEqual([[route, params]]));
});

it.each([
  [
    'a half-filled web app',
    types.ASSESSMENT_EVALUATION,
    PENDING_ASSESSMENT_FEEDBACKS,
    ASSESSMENT_FEEDBACK_WEBVIEW,
  ],
  ['a running activity', types.MODULE_ASSIGNED, MODULE_DETAILS_VIEW, REVAMP_ACTIVITY_VIEW],
  ['one of a class', types.CLASSROOM_BATCH_COMPLETION, CLASSROOM_MODULE_VIEW, REVAMP_ACTIVITY_VIEW],
  ['one of a skill', types.CLASSROOM_BATCH_DETAIL_CHANGE, DETAILED_SKILL_VIEW, REVAMP_ACTIVITY_VIEW],
])('leaves %s open when a notification leads to the screen below it', async (_, eventType, from, page) => {
  const stack = fakeStack(from, page);
  PushNotificationsHelper.notify(message({ eventType, eventData: { moduleId: 5 } }), stack);
  await vi.waitFor(() => expect(stack.open()).toEqual([from, page, from]));
});

const ofModule = { moduleId: 5, displayedActivityId: 6, activity: { activityId: 61 } };
const ofNotice = { selectedModule: { topic: { topicItemObject: { activityId: 8 } } } };

it.each<[string, object, object | undefined, object?]>([
  ['a reminder of its module', { eventType: types.MODULE_REMINDER, entityId: '5' }, ofModule],
  ['a notification of itself', { eventType: types.ACTIVITY_LAUNCHED, entityId: 6 }, ofModule],
  [
    'a notification of itself in another language',
    { eventType: types.ACTIVITY_LAUNCHED, entityId: 61 },
    ofModule,
  ],
  ['a notification of another one', { eventType: types.ACTIVITY_LAUNCHED, entityId: 7 }, undefined],
  [
    'a notification, without closing another one',
    { eventType: types.ACTIVITY_LAUNCHED, entityId: 6 },
    ofModule,
    ofNotice,
  ],
])('leads back to an open activity after %s', async (_, details, activity, other) => {
  const routes = [ofModule, ...(other ? [other] : [])].map((params) => ({
    name: REVAMP_ACTIVITY_VIEW,
    params,
  }));
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  const state = {
    index: 0,
    routes: [{ name: 'Home', state: { index: routes.length, routes: [...routes, { name: 'Chat' }] } }],
  };
  vi.spyOn(navigationRef, 'getRootState').mockReturnValue(state as any);
  PushNotificationsHelper.notify(message(details), { navigation });
  await vi.waitFor(() => expect(navigation.navigate).toHaveBeenCalled());
  const [[route, params, options]] = navigation.navigate.mock.calls;
  expect(route).toBe(REVAMP_ACTIVITY_VIEW);
  expect([params === ofModule, options]).toEqual([
    activity === ofModule,
    activity && !other ? { pop: true } : undefined,
  ]);
});

it.each([
  ['under the page that it opens', { moduleId: 5 }, ['open', 'reload']],
  ['also if it opens none', {}, ['reload']],
])('reloads the lists that a tapped notification has changed, %s', async (_, eventData, expected) => {
  const steps: string[] = [];
  const reload = () => void steps.push('reload');
  navigation.navigate.mockImplementationOnce(() => void steps.push('open'));
  AppEvents.bind('refreshTodo', reload);
  PushNotificationsHelper.notify(message({ eventType: types.MODULE_ASSIGNED, eventData }), { navigation });
  await vi.waitFor(() => expect(steps).toEqual(expected));
  AppEvents.unbind('refreshTodo', reload);
});

it('an answer to a career request leads home only from the list of notifications', async () => {
  const leadAway = vi.spyOn(navigationRef, 'navigate').mockReturnValue(undefined);
  const answer = message({ eventType: types.CAREER_REQUEST_APPROVED, entityId: 5, updatedOn: '' });
  PushNotificationsHelper.notify(answer, { navigation: navigationRef });
  PushNotificationsHelper.notify(answer, { navigation });
  await settled();
  await vi.waitFor(() =>
    expect(navigation.navigate.mock.calls.map(([route]) => route)).toEqual([RouteNames.HOME_VIEW]),
  );
  expect(leadAway).not.toHaveBeenCalled();
});

it.each<[string, object]>([
  ['a conversation that cannot be read', { eventType: types.CHAT, chatItemData: '{' }],
  ['a form without an address', { eventType: types.FORM_RESPONSE }],
  ['a module without details', { eventType: types.MODULE_ASSIGNED }],
  ['something unknown', { eventType: 'soon' }],
])('opens nothing for %s', async (_, details) => {
  PushNotificationsHelper.notify(message(details), { navigation });
  await settled();
  expect(navigation.navigate).not.toHaveBeenCalled();
});

const request = {
  eventType: types.REPORTEE_ASSESSMENT_REQUEST,
  entityId: 55,
  updatedOn: '2024-03-05T10:20:30.123',
  eventData: { skillAssessmentGroupId: 'a&b', reporteeDisplayName: 'Kofi' },
};
const inAppId = 'duvivevizaz~7-20240305102030~55~14';

it.each<[string, Response, { isDeleted: boolean; isInvalid: boolean; screens: number }]>([
  ['is open', reply({ items: [{}] }), { isDeleted: true, isInvalid: false, screens: 1 }],
  ['was answered', reply({ items: [] }), { isDeleted: true, isInvalid: true, screens: 0 }],
  ['cannot be looked up', reply('', 500), { isDeleted: false, isInvalid: false, screens: 0 }],
])('a reportee’s request that %s', async (_, answer, expected) => {
  const urls = () => server.sent.map(({ url }) => url);
  server.answer('skill-assessments', answer);
  const invalid = vi.fn();
  AppEvents.bind('notification:invalid', invalid);
  PushNotificationsHelper.notify(message(request), { navigation });
  expect(urls().join()).not.toContain('deleteNotification');
  await settled();
  await vi.waitFor(() =>
    expect({
      isDeleted: urls().includes(`https://api.test/api/user/deleteNotification/${inAppId}`),
      isInvalid: invalid.mock.calls.length === 1,
      screens: navigation.navigate.mock.calls.length,
    }).toEqual(expected),
  );
  AppEvents.unbind('notification:invalid', invalid);
  expect(urls()[0]).toMatch(/skillAssessmentGroupIds=a%26b$/);
});

it('reports adoption with each value encoded once', () => {
  const details = { viewSource: 'a b&c', nudgeId: 4, region: 'eu', userId: 7, dbPointer: 'n' };
  PushNotificationsHelper.logAdoptionLogger(JSON.stringify(details), 'view');
  PushNotificationsHelper.logAdoptionLogger(undefined, 'view');
  expect(server.lines().map((line) => line.split('?')[1])).toEqual([
    'app-name=adoption&view-source=a%20b%26c&event=view&db-pointer=n&user-id=7&entity-id=4&region=eu',
  ]);
});

it.each<[string, Response, boolean, string | null]>([
  ['an address', reply({ url: 'https://meet.test/1' }), true, null],
  ['an address that nothing opens', reply({ url: 'x:1' }), false, 'Failed, launching URL externally'],
  ['none', reply({}), true, 'URL not available'],
  ['an empty reply', reply(''), true, 'URL not available'],
  ['a failure', reply('', 500), true, 'Failed, launching URL externally'],
])(
  'opens a meeting on another platform, or says what went wrong, after %s',
  async (_, answer, canOpen, text) => {
    server.answer('getZoomJoinUrl', answer);
    vi.spyOn(links, 'open').mockResolvedValue(canOpen);
    await PushNotificationsHelper.onLaunchExternalURL(4);
    expect(server.showSnackbar.mock.calls.map(([notice]) => notice.text)).toEqual(text ? [text] : []);
  },
);
