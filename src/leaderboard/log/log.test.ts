import { afterEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { LeaderBoardLog } from './LeaderBoardLog';
import { getRuleBookRows } from './ruleBookRows';

fakeServer();
afterEach(() => void vi.unstubAllEnvs());

it('lists events by category, without those that earn nothing', () => {
  signInWith({});
  const event = (eventName: string, category: string) => ({ eventName, category, description: eventName });
  const definitions = [
    event('first', 'A'),
    event('nothing', 'B'),
    event('replayParticipationPercentage', 'B'),
    event('unrated', 'A'),
    event('numbered', '3'),
  ];
  const points = { first: 5, nothing: 0, replayParticipationPercentage: 75, numbered: 75 };
  expect(getRuleBookRows(definitions, points).map((row) => `${row.eventName} ${row.pointsText}`)).toEqual([
    'numbered Points: 75',
    'first Points: 5',
    'unrated -',
    'replayParticipationPercentage 75 %',
  ]);
  expect(getRuleBookRows(definitions)[1].pointsText).toBe('-');
});

const { MODULE, ACTIVITY, BUZZ, ARTIFACT, JOURNEY } = LeaderBoardLog.EventEntities;

it.each([
  [{ entityType: MODULE, eventIdentifier: 'onMoocModuleCompleted', moduleName: 'Wind' }, /"Wind"$/],
  [{ entityType: MODULE, eventIdentifier: 'onMoocModuleCompleted' }, /"\(Deleted \w+\)"$/],
  [{ entityType: MODULE, eventIdentifier: 'onearlySelfPacedModuleCompletion' }, /ahead of time$/],
  [{ entityType: MODULE, eventIdentifier: 'onEarlySelfPacedModuleCompletion', event: 'x' }, /^$/],
  [
    {
      entityType: ACTIVITY,
      eventIdentifier: 'onVideoActivityCompleted',
      moduleName: 'Wind',
      activityName: 'Blades',
    },
    /"Blades" in "Wind"$/,
  ],
  [{ entityType: ARTIFACT, eventIdentifier: 'onArtifactArticleCompleted' }, /""$/],
  [{ entityType: JOURNEY, eventIdentifier: 'onJourneyCompleted', entityName: 'Year one' }, /"Year one"$/],
  [{ entityType: BUZZ, eventIdentifier: 'toString', event: 'Own text' }, /^Own text$/],
])('describes %j', (record, text) => {
  signInWith({});
  expect(new LeaderBoardLog(record).getEventDescriptionText()).toMatch(text);
});

it('shows the date in local time, and nothing for events without a date', () => {
  vi.stubEnv('TZ', 'Asia/Kolkata');
  expect(new LeaderBoardLog({ eventDate: '2024-03-05T19:07:00' }).getCompletedDateText()).toBe(
    'On Mar 6, 2024 at 12:37 AM',
  );
  expect(new LeaderBoardLog({}).getCompletedDateText()).toBe('');
});
