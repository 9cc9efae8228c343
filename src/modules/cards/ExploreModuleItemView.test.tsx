import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { provideNotices } from '../../core/notices';
import { session } from '../../core/session/session';
import { Module } from '../../models/module/Module';
import type { ModuleRecord } from '../../models/module/ModuleFields';
import { RouteNames } from '../../shell/RouteNames';
import { ExploreModuleItemView, type ExploreModuleItemViewProps } from './ExploreModuleItemView';

const navigation = { navigate: vi.fn(), goBack: vi.fn(), canGoBack: () => true };
const showSnackbar = vi.fn();
/** What was sent, by the last parts of its address, and what the next replies are. */
let sent: string[];
let replies: Record<string, Response | Promise<Response>>;

beforeEach(() => {
  vi.clearAllMocks();
  sent = [];
  replies = {};
  session.setApiUrl({ apiUrl: 'https://api.test/' });
  signInWith({}, { userId: 7 });
  provideNotices({ showAlert: vi.fn(), showSnackbar });
  vi.stubGlobal('fetch', async (url: string, { method }: RequestInit) => {
    const path = url.split('/api/')[1];
    sent.push(`${method} ${path}`);
    return replies[path] ?? new Response('{"status":true}');
  });
});
afterEach(() => {
  provideNotices(null);
  vi.unstubAllGlobals();
});

const show = (record: ModuleRecord, props: Partial<ExploreModuleItemViewProps> = {}) => {
  const module = new Module({ moduleId: 5, skillId: 9, name: 'Knots', moduleType: 1, ...record });
  render(<ExploreModuleItemView moduleData={module} navigation={navigation} showEnrollButton {...props} />);
  return module;
};
const press = (text: string) => act(async () => void fireEvent.click(screen.getByText(text)));

const MAP = 'skill/mapSpecificSkillsToUser';
const ENROL = 'module/enrolltoSelfPacedModule/5';

it('maps a new skill before it enrols, and offers to learn then', async () => {
  let answer = (_: Response) => {};
  replies[ENROL] = new Promise((resolve) => {
    answer = resolve;
  });
  const module = show({});
  await press('Enroll now');
  expect(sent).toEqual([`POST ${MAP}`, `GET ${ENROL}`]);
  await press('Enrolling…');
  expect(sent).toHaveLength(2);
  await act(async () => answer(new Response('')));
  expect(screen.getByText('Learn now')).toBeTruthy();
  expect(module).toMatchObject({ enrolledAlready: true, isEnrolledInSkill: true });
});

it.each([
  ['the skill', MAP, new Response('', { status: 500 }), 0],
  ['the enrolment', ENROL, new Response('', { status: 500 }), 1],
  ['an enrolment that the server refuses', ENROL, new Response('{"status":false}'), 1],
])('can be tried again after a failure of %s', async (_, path, reply, stepsBack) => {
  replies[path] = reply;
  show({});
  await press('Enroll now');
  expect(showSnackbar).toHaveBeenCalledTimes(1);
  expect(navigation.goBack).toHaveBeenCalledTimes(stepsBack);
  delete replies[path];
  await press('Enroll now');
  expect(screen.getByText('Learn now')).toBeTruthy();
});

it('leaves the choice of a classroom group to the module’s page', async () => {
  show({ moduleType: 4 });
  await press('Enroll now');
  expect(sent).toEqual([]);
  expect(navigation.navigate.mock.calls[0][0]).toBe(RouteNames.MODULE_DETAILS_VIEW);
});

it('logs a click on a recommendation, and no other', async () => {
  const module = show({}, { recommended: true, category: 'likes' });
  await press('Knots');
  expect(sent).toEqual(['POST module/logModuleAction']);
  expect(module.recommended).toBe(true);
  show({ name: 'Ropes' });
  await press('Ropes');
  expect(sent).toHaveLength(1);
  expect(navigation.navigate).toHaveBeenCalledTimes(2);
});

const over = { batchId: 1, batchStatus: 3, batchMetaData: '{}' };
it.each<[record: ModuleRecord, label: string | null]>([
  [{}, null],
  [{ isEnrolledAlready: true }, 'Enrolled'],
  [{ isComplete: true }, 'Completed'],
  [{ moduleType: 4, batchInfo: { ...over, batchStatus: 2 } }, 'Enrolled'],
  [{ moduleType: 4, batchInfo: over }, 'Enrolled'],
  [{ moduleType: 4, batchInfo: over, participationLog: '{"attendance":0}' }, 'Completed'],
  [{ moduleType: 4, batchInfo: over, participationLog: '{"attendance":1}' }, null],
])('says where the learner stands: %j', (record, label) => {
  show(record);
  expect(screen.queryByText(/^(Enrolled|Completed)$/)?.textContent ?? null).toBe(label);
});
