import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { LearningPartnerTables } from '../../core/editions/LearningPartnerTables';
import { ApplicationSettingId as Id } from '../../core/settings/ids';
import { ClassRoomSession } from '../../models/classroom/ClassRoomSession';
import { ModuleBatch } from '../../models/classroom/ModuleBatch';
import { links } from '../../platform/links';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { joinSession } from './joinSession';
import { stateOfSession } from './sessionRules';

const { ZOOM, KORVAL_LIVE_V2, GMEET } = LearningPartnerTables.Partners;
const { PRESENT, ABSENT } = ModuleBatch.ParticipantAttendanceStatus;
const HOUR = 3_600_000;
const at = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString();

const server = fakeServer();
const signIn = (enableHybridClassroom: boolean, email = '') =>
  signInWith({ [Id.SYSTEM_CONFIGURATION]: { clientDefaults: { enableHybridClassroom } } }, { email });
beforeEach(() => signIn(true));

const session = (startsIn: number, providerType?: number) =>
  new ClassRoomSession({
    moduleSessionRecordId: 8,
    sessionStartDate: at(startsIn),
    sessionEndDate: at(startsIn + 1),
    liveProviderDetail: providerType ? { providerType, providerMeetingId: 'm1' } : undefined,
    joinUrl: 'https://meet.test/1',
  });

it.each<[string, ClassRoomSession, attendance: number | undefined, status: number, marks: string]>([
  ['one that runs', session(-0.1, ZOOM), undefined, 2, 'started join scan'],
  ['one in a room only', session(-0.1), undefined, 2, 'started scan'],
  ['one to come', session(48, ZOOM), undefined, 2, ''],
  ['one of the platform to come', session(48, KORVAL_LIVE_V2), undefined, 2, 'join'],
  ['one attended', session(-0.1, ZOOM), PRESENT, 2, 'started ended'],
  ['one missed', session(-0.1, ZOOM), ABSENT, 2, 'started ended scan'],
  ['one of last week', session(-170, ZOOM), undefined, 2, 'started ended scan'],
  ['one of a completed batch', session(-0.1, ZOOM), undefined, 3, 'started'],
])('knows what a learner can do with a session: %s', (_, one, attendance, batchStatus, marks) => {
  const log = { sessionParticipationLog: [{ sessionId: 8, attendance }] };
  const state = stateOfSession(one, new ModuleBatch({ batchStatus }), log);
  const shown = {
    started: state.hasStarted,
    ended: state.hasEnded,
    join: state.canJoin,
    scan: state.canScan,
  };
  expect(Object.entries(shown).flatMap(([mark, isOn]) => (isOn ? mark : []))).toEqual(
    marks.split(' ').filter(Boolean),
  );
});

it('lets nobody join online where classes are not held online as well', () => {
  signIn(false);
  expect(stateOfSession(session(-0.1, ZOOM), new ModuleBatch()).canJoin).toBe(false);
});

it.each([
  [ZOOM, '', 0],
  [ZOOM, 'ann@x.org', 1],
  [GMEET, '', 1],
])('asks for an e-mail address where provider %s requires one, given "%s"', (provider, email, opened) => {
  signIn(true, email);
  const open = vi.spyOn(links, 'open').mockResolvedValue(true);
  joinSession(session(-0.1, provider), fakeNavigation());
  expect(open).toHaveBeenCalledTimes(opened);
  expect(server.showAlert).toHaveBeenCalledTimes(1 - opened);
});
