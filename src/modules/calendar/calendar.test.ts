import { afterEach, describe, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import type { CalendarDayMap, CalendarEntry } from './CalendarEntry';
import { buildCalendarFilters, getUserIdsFromSelectedFilters } from './calendarFilters';
import { createCalendar } from './createCalendar';
import { combineDateGroupedModules, rangeOf, setModuleDurationBasedOnModuleType } from './days';
import { getDaySections } from './LearnerModulesListView';
import { normalizeTrainerCalendarItem, normalizeTrainingEntry } from './otherSources';
import { getModulesForCalendar, type LoadedDays } from './requests';
import { getTimeText } from './timeText';

const server = fakeServer({ skillLearningServiceAPIUrl: 'https://skills.test/' });
afterEach(() => void vi.unstubAllEnvs());

const range = (...months: string[]) => rangeOf(months);

const daysOf = (days: CalendarDayMap) =>
  Object.fromEntries([...days].map(([day, entries]) => [day, entries.map(getTimeText)]));

const selfPaced = { moduleId: 1, moduleType: 1, moduleDate: '2026-03-01T02:00:00' };
const live = {
  moduleId: 2,
  moduleType: 2,
  metaInformation: JSON.stringify({ scheduledDate: '2026-03-01T18:00:00Z', sessionDuration: 60 }),
};
const batch = { batchStartDate: '2026-03-03T09:00:00', batchEndDate: '2026-03-05T17:00:00' };

describe('an entry is listed on each local day that it touches', () => {
  it.each([
    ['UTC', selfPaced, { '2026-03-01': ['02:00 AM'] }],
    ['UTC', { ...selfPaced, moduleType: '1' }, { '2026-03-01': ['02:00 AM'] }],
    ['America/New_York', selfPaced, { '2026-02-28': ['09:00 PM'] }],
    ['UTC', live, { '2026-03-01': ['06:00 PM-\n07:00 PM'] }],
    [
      'Asia/Kolkata',
      live,
      { '2026-03-01': ['11:30 PM-\n12:30 AM (next day)'], '2026-03-02': ['11:30 PM-\n12:30 AM'] },
    ],
    [
      'UTC',
      { moduleId: 3, moduleType: 4, batchInfo: batch },
      { '2026-03-03': ['09:00 AM\nOnwards'], '2026-03-04': ['Whole\nDay'], '2026-03-05': ['Till\n05:00 PM'] },
    ],
    // Unreadable details of one entry must not break the others.
    ['UTC', { ...selfPaced, moduleType: 2, metaInformation: '{' }, { '2026-03-01': ['02:00 AM-\n02:00 AM'] }],
    ['UTC', { moduleId: 4, moduleType: 3 }, {}],
  ])('in %s: %o', (timeZone, item, expected) => {
    vi.stubEnv('TZ', timeZone);
    expect(daysOf(setModuleDurationBasedOnModuleType([item], false))).toEqual(expected);
  });

  it('stops after about a year when an entry has no real end', () => {
    const batchInfo = { ...batch, batchEndDate: '9999-12-31T00:00:00' };
    const days = setModuleDurationBasedOnModuleType([{ moduleId: 3, moduleType: 4, batchInfo }], false);
    expect(days.size).toBeLessThan(400);
  });
});

it.each([
  [{ endDate: '2026-03-01T10:00:00' }, ['2026-03-01T09:00:00.000Z', '2026-03-01T10:00:00.000Z']],
  [{ startDate: '2026-03-01T10:00:00' }, ['2026-03-01T10:00:00.000Z', '2026-03-01T11:00:00.000Z']],
  [
    { startDate: '2026-03-02T10:00:00', endDate: '2026-03-01T10:00:00' },
    ['2026-03-02T10:00:00.000Z', '2026-03-02T10:00:00.000Z'],
  ],
])('gives a training with the times %o a start and an end', (item, ends) => {
  const { startDate, endDate } = normalizeTrainingEntry(item);
  expect([startDate, endDate].map((date) => date?.toISOString())).toEqual(ends);
});

const NO_DATE = '0001-01-01T00:00:00';
it.each([
  ['neither date', {}, '03', '03'],
  ['only the day of its publication', { publishDate: '2026-03-01', moduleDate: NO_DATE }, '01', '03'],
  ['only its own date', { publishDate: NO_DATE, moduleDate: '2026-03-02' }, '03', '02'],
])('reads what a trainer’s class lacks from its details: one with %s', (_, dates, published, taught) => {
  const metaInformation = JSON.stringify({ scheduledDate: '2026-03-03' });
  expect(normalizeTrainerCalendarItem({ ...dates, metaInformation })).toMatchObject({
    publishDate: `2026-03-${published}`,
    moduleDate: `2026-03-${taught}`,
  });
});

it('lists a class once if it comes with two months, but once for each person who takes it', () => {
  const of = (userFullName: string) =>
    setModuleDurationBasedOnModuleType([{ ...selfPaced, userFullName }], false);
  const [entries] = combineDateGroupedModules([of('Ana'), of('Ana'), of('Kofi')]).values();
  expect(entries.map(({ userFullName }) => userFullName)).toEqual(['Ana', 'Kofi']);
});

it('lists a module without a date once, however many replies bring it', () => {
  vi.useFakeTimers({ now: new Date('2026-03-01T09:00:00') });
  const ask = () => setModuleDurationBasedOnModuleType([{ moduleId: 1, moduleType: 1 }], false);
  const first = ask();
  vi.setSystemTime(new Date('2026-03-01T09:05:00'));
  const [entries] = combineDateGroupedModules([first, ask()]).values();
  vi.useRealTimers();
  expect(entries).toHaveLength(1);
});

it('lists the entries of a day by their start', () => {
  vi.stubEnv('TZ', 'UTC');
  const early = { ...selfPaced, moduleId: 3, moduleDate: '2026-03-01T01:00:00' };
  const [, , ...rows] = getDaySections(
    setModuleDurationBasedOnModuleType([live, selfPaced, early], false),
    '2026-03',
  );
  expect(rows.map((row) => row.kind === 'entry' && row.entry.moduleId)).toEqual([3, 1, 2]);
});

describe('a calendar', () => {
  const entry = { moduleId: 1 } as CalendarEntry;

  it('loads the months around the shown one, each once, and those that failed again', async () => {
    const load = vi.fn(async () => ({ days: new Map([['2026-03-01', [entry]]]) }));
    const calendar = createCalendar(load);
    await calendar.show('2026-03');
    await calendar.show('2026-03');
    load.mockRejectedValueOnce(new Error());
    await calendar.show('2026-04');
    expect(calendar.get()).toMatchObject({ isLoaded: true, isLoading: false, hasFailed: true });
    expect([...calendar.get().months]).toEqual(['2026-02', '2026-03', '2026-04']);
    // All months around March have loaded, so the failure no longer matters.
    await calendar.show('2026-03');
    expect(calendar.get().hasFailed).toBe(false);
    await calendar.show('2026-04');
    await calendar.show('2027-01');
    expect(load.mock.calls).toEqual([
      [range('2026-02', '2026-04')],
      [range('2026-05')],
      [range('2026-05')],
      [range('2026-12', '2027-02')],
    ]);
    expect(calendar.get()).toMatchObject({ hasFailed: false, days: new Map([['2026-03-01', [entry]]]) });
  });

  it('drops entries that are gone after a refresh, even if an older reply arrives late', async () => {
    let answerLate = (_: LoadedDays) => {};
    const late = new Promise<LoadedDays>((resolve) => {
      answerLate = resolve;
    });
    const old = { days: new Map([['2026-03-01', [entry]]]) };
    const load = vi
      .fn()
      .mockResolvedValueOnce(old)
      .mockReturnValueOnce(late)
      .mockResolvedValueOnce({ days: new Map() });
    const calendar = createCalendar(load);
    await calendar.show('2026-03');
    const next = calendar.show('2026-04');
    await calendar.refresh('2026-03');
    answerLate(old);
    await next;
    expect(calendar.get()).toMatchObject({ isLoading: false, days: new Map() });
  });

  it.each([
    ['adds what got lost on the way', 1, [1, 2]],
    ['does without a source that never replies', Number.POSITIVE_INFINITY, [1]],
  ])('shows at once what has loaded, and %s', async (_, losses, expected) => {
    signInWith({}, { userId: 9 });
    let tries = 0;
    server.answer('learners/calendar-modules', { moduleItems: [selfPaced] });
    server.answer('instructors/ilt-modules', () => {
      tries += 1;
      if (tries <= losses) throw new TypeError('Failed to fetch');
      return { moduleItems: [{ ...selfPaced, moduleId: 2 }] };
    });
    const calendar = createCalendar((period) =>
      getModulesForCalendar(period, { userIds: [9], isOwn: false }),
    );
    const ids = () => [...calendar.get().days.values()].flat().map(({ moduleId }) => moduleId);
    await calendar.show('2026-03');
    expect(ids()).toEqual([1]);
    await vi.waitFor(() => expect(calendar.get().isLoading).toBe(false));
    expect(ids()).toEqual(expected);
    expect(tries).toBe(2);
    expect(calendar.get().hasFailed).toBe(false);
  });
});

describe('a manager’s people', () => {
  const person = (userId: number, managerTypeId: number, userStatus = 1) => ({
    userId,
    userName: `user${userId}`,
    managerTypeId,
    userStatus,
  });
  const types = [3, 1, 2].map((id) => ({ managerTypeId: id, managerTypeName: `T${id}` }));

  it('can be chosen one by one or all together, for each kind of manager', () => {
    signInWith({}, { userId: 9 });
    const reportees = [person(5, 3), person(6, 1), person(7, 1), person(8, 2, 0), person(4, 7)];
    const { main, sub } = buildCalendarFilters(types, reportees);
    expect(main.map(({ id }) => id)).toEqual([
      'enrolledModules',
      'upcomingModules',
      'managerType_1',
      'managerType_3',
    ]);
    const options = sub.managerType_1;
    expect(options.map(({ display }) => display)).toEqual(['All reportees', 'user6', 'user7']);
    expect(options.map((option) => getUserIdsFromSelectedFilters(options, option))).toEqual([
      [6, 7],
      [6],
      [7],
    ]);
    expect(getUserIdsFromSelectedFilters()).toEqual([9]);
  });

  it('have a calendar without the signed-in user’s own sources, even if a source fails', async () => {
    signInWith({}, { userId: 9, allowedContexts: [1, 2] });
    server.answer('learners/calendar-modules', { moduleItems: [selfPaced] });
    const period = range('2026-03');
    const ask = async (isOwn: boolean) => {
      server.sent.length = 0;
      const { days } = await getModulesForCalendar(period, { userIds: [6], isOwn });
      expect(days.size).toBe(1);
      expect(server.sent[0].body).toEqual({ ...period, userIds: [6] });
      return server.sent.map(({ url }) => url.replace(/\?.*/, '').split('/').slice(-2).join('/')).sort();
    };
    const always = ['instructors/ilt-modules', 'learners/calendar-modules'];
    expect(await ask(false)).toEqual(always);
    expect(await ask(true)).toEqual(
      [...always, 'standard/getDripJourneyDetails', 'trainers/calendar-modules'].sort(),
    );
  });
});
