import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { session } from '../../core/session/session';
import { files } from '../../platform/files';
import { permissions } from '../../platform/permissions';
import { Activity } from './Activity';

const Types = Activity.ActivityTypes;
const json = JSON.stringify;

it('reads missing flags the way the server means them', () => {
  expect(new Activity()).toMatchObject({
    activityType: Types.DIGITAL_WHITEBOARD,
    isMandatory: true,
    isConsumed: true,
    isCompleted: false,
    mappingMetadata: { contentLanguage: 'en' },
  });
  const groupIds = [1, 1].map((activityId) => new Activity({ activityId }).mappingMetadata.groupId);
  expect(new Set(groupIds).size).toBe(2);
});

it.each([
  [{ volume: 5 }, ['Document', 10, 'pages', 5]],
  [{ volume: 1, estimatedDuration: 61 }, ['Document', 2, 'page', 1]],
  [{ activityType: Types.INTERACTIVE, volume: 3 }, ['Interactive', 30, 'pages', 3]],
  [{ activityType: Types.WEBLINK, volume: 1 }, ['Weblink', 0, 'page', 1]],
  [{ activityType: Types.WEBLINK, volume: 1, metaInformation: '{}' }, ['Weblink', 10, 'page', 1]],
  [{ activityType: Types.VIDEO, volume: 125 }, ['Video', 3, 'Runtime', '02:05']],
  [{ activityType: Types.QUIZ, volume: 1 }, ['Quiz', 0, 'question', 1]],
  [
    { activityType: Types.QUIZ, volume: 9, metaInformation: json({ questionCount: 1 }) },
    ['Quiz', -1, 'questions', 1],
  ],
  [
    { activityType: Types.ASSIGNMENT, volume: 2, metaInformation: json({ approxTimeToComplete: 20 }) },
    ['Assignment', 20, 'questions', 2],
  ],
  [{ activityType: Types.GROUPWORK, volume: 2 }, [null, 0, '', 2]],
])('describes %j', (record, [typeName, estimatedTime, unit, volumeDisplay]) => {
  const activity = new Activity(record);
  expect(activity.getActivityTypeDisplayMeta()).toEqual({ typeName, estimatedTime, unit, volumeDisplay });
  expect(activity.getAssessedDuration()).toBe(Math.max(Number(estimatedTime), 0));
});

it.each([
  [Types.QUIZ, 'api/quiz/getQuizForParticipant?quizId=7&isLearner=true&isHostedModule=true&moduleId=3'],
  [Types.INTERACTIVE, 'api/activity/getDocumentActivityDetails/7/false/true?isHostedModule=true&moduleId=3'],
  [Types.VIDEO, 'api/activity/getVideoActivityDetails/7/false?secure=true&isHostedModule=true&moduleId=3'],
  [Types.NEW_OBJECTIVE_QUIZ, 'api/activity/getActivityById/7/false?isHostedModule=true&moduleId=3'],
])('loads activity type %i', (activityType, path) => {
  expect(new Activity({ activityId: 7, activityType }).getApiMethodByActivityType(true, 3)).toBe(path);
});

const server = fakeServer();
beforeEach(() => {
  signInWith({}, { userId: 3, dbPointer: 'acme' });
  server.answer('', 'content');
});
afterEach(() => session.setOnlineStatus(true));
const said = () => server.showSnackbar.mock.calls.map(([{ text }]) => text);
const saved = () => files.list(files.downloadsDirectory);

it('saves a file under its name, whatever characters that has', async () => {
  await Activity.downloadActivity(7, 'Ready? Part 1/2.pdf', false, 4);
  expect(server.sent[0].url).toBe(
    'https://api.test/api/activity/downloadActivity/7/acme/3?isHostedModule=false&moduleId=4',
  );
  expect(await saved()).toContain('Ready_Part_1_2.pdf');
  await Activity.downloadActivity(7, 'Compliance: are you ready?.pdf', false, 4);
  expect(await saved()).toContain('Compliance_are_you_ready_.pdf');
  await Activity.downloadActivity(7, 'https://cdn.test/a/master.m3u8?x=1', false, 4);
  expect((await saved()).some((name) => /^Video-\d+\.mp4$/.test(name))).toBe(true);
  expect(said()).toEqual(Array(3).fill(['Downloading…', 'Downloaded']).flat());
});

it('says why a file cannot be had', async () => {
  server.refuse('');
  await Activity.downloadActivity(7, 'a.pdf', false, 4);
  expect(said()).toHaveLength(2);
  await Activity.downloadActivity(7, 'a.exe', false, 4);
  vi.spyOn(permissions, 'requestMultiple').mockResolvedValue({ storage: 'denied' });
  await Activity.downloadActivity(7, 'a.pdf', false, 4);
  session.setOnlineStatus(false);
  await Activity.downloadActivity(7, 'a.pdf', false, 4);
  expect(said().slice(1)).toEqual([
    expect.stringContaining('couldn’t be downloaded'),
    expect.stringContaining('isn’t supported'),
    expect.stringContaining('allow storage access'),
    expect.stringContaining('offline'),
  ]);
  expect(server.sent).toHaveLength(1);
});
