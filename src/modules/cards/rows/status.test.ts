import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../../test/signInWith';
import { LearnerModule, type LearnerModuleRecord } from '../../../models/module/LearnerModule';
import { classroomStatus, isClassroomModuleCompleted, isSurveyDue } from './classroomStatus';
import { clipHtml } from './clipHtml';
import { getDueDateStatusDisplay } from './dueDates';
import { liveStatus } from './liveStatus';
import { selfPacedStatus } from './selfPacedStatus';

const at = (text: string) => new Date(`2024-03-${text}`).toISOString();
const noon = '14T12:00';

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(at(noon)) });
  signInWith({});
});
afterEach(() => vi.useRealTimers());

const of = (record: object) => new LearnerModule(record as LearnerModuleRecord);
const json = JSON.stringify;

it.each([
  ['14T18:00', 'Due today at 18:00'],
  ['15T09:00', 'Due tomorrow at 09:00'],
  ['17T13:00', 'Due in 3 days'],
  ['12T11:00', 'Due 2 days ago'],
])('names the day when something is due: %s', (due, text) => {
  expect(getDueDateStatusDisplay(at(due))).toBe(text);
});

it('does not take the first of next month for tomorrow, nor a missing date for today', () => {
  vi.setSystemTime(new Date(at('31T12:00')));
  expect(getDueDateStatusDisplay(new Date('2024-04-01T11:00'))).toBe('Due in a day');
  expect(getDueDateStatusDisplay('')).toBe('');
});

const locked = json({ isDueLockNeeded: true });
it.each([
  ['new', { moduleDueDate: at('17T13:00') }, 'Not started|17th Mar, 24|Due in 3 days'],
  ['begun', { startedOn: at('01T09:00') }, 'In progress||'],
  ['closed', { moduleDueDate: at('11T11:00'), metaInformation: locked }, 'Due|3 days ago|Locked'],
  [
    'overdue by hours',
    { moduleDueDate: at('13T13:00'), metaInformation: locked },
    'Not started|13th Mar, 24|Due a day ago',
  ],
  [
    'done after it closed',
    {
      isComplete: true,
      completedOn: at('05T14:05'),
      moduleDueDate: at('11T11:00'),
      metaInformation: locked,
    },
    'Completed|5th Mar, 24 at 02:05 PM|',
  ],
])('says where a learner stands with a self-paced module: %s', (_, record, text) => {
  const { label, date, note = '' } = selfPacedStatus(of({ moduleType: 1, ...record }));
  expect([label, date, note].join('|')).toBe(text);
});

const batch = (batchStatus: number, more = {}) => ({
  batchId: 5,
  batchStatus,
  batchStartDate: at('05T09:00'),
  ...more,
});
const attended = (attendance: number) => json({ batchId: 5, attendance });
it.each([
  ['to come', { batchInfo: batch(2) }, 'Scheduled|5th Mar, 24', false],
  [
    'without a date',
    { batchInfo: batch(2, { batchStartDate: '' }) },
    'Scheduled|Dates to be announced',
    false,
  ],
  ['without a group', { isInWaitlist: true }, 'Waitlisted|', false],
  [
    'nominated',
    { isInWaitlist: true, batchInfo: batch(2, { batchMetaData: json({ isNominationBatch: true }) }) },
    'Nominated|5th Mar, 24',
    false,
  ],
  ['missed', { batchInfo: batch(3), participationLog: attended(1) }, 'Absent|5th Mar, 24', false],
  ['not marked', { batchInfo: batch(3), participationLog: attended(2) }, 'Absent|5th Mar, 24', true],
  [
    'attended',
    { batchInfo: batch(3), participationLog: attended(0) },
    'Attended|5th Mar, 24 at 09:00 AM',
    true,
  ],
  [
    'attended, with a survey to answer',
    { batchInfo: batch(3), participationLog: attended(0), metaInformation: json({ surveyId: 7 }) },
    'term_survey available|5th Mar, 24',
    true,
  ],
])('says where a learner stands with a classroom module: %s', (_, record, text, isCompleted) => {
  const module = of({ moduleType: 4, ...record });
  const { label, date } = classroomStatus(module);
  expect(`${label}|${date}`).toBe(text);
  expect(isClassroomModuleCompleted(module)).toBe(isCompleted);
  expect(isSurveyDue(module)).toBe(text.startsWith('term_survey'));
});

const draft = (scheduled: string) => ({
  moduleState: 1,
  metaInformation: json({ scheduledDate: at(scheduled), sessionDuration: 30 }),
});
const held = (liveModuleAttendanceStatus: number, more = {}, meta = {}) => ({
  publishDate: at('05T09:00'),
  liveModuleAttendanceStatus,
  metaInformation: json({ scheduledDate: at('05T09:00'), sessionDuration: 30, ...meta }),
  ...more,
});
const unrecorded = { recordSession: false };
it.each([
  ['an hour late', draft('14T11:00'), 'Scheduled|14th Mar, 24 at 11:00 AM'],
  ['not held', draft('14T10:59'), 'Not started by the term_skillmaster|14th Mar, 24'],
  [
    'without a date',
    { moduleState: 1, metaInformation: json({ scheduledDate: '0001-01-01T00:00:00' }) },
    'Scheduled|',
  ],
  ['attended', held(1, { completionPercentage: 79 }), 'Attended|5th Mar, 24 at 09:00 AM'],
  [
    'partly attended',
    held(1, { completionPercentage: 79 }, unrecorded),
    'Partly attended|5th Mar, 24 at 09:00 AM',
  ],
  ['long enough', held(1, { completionPercentage: 80 }, unrecorded), 'Attended|5th Mar, 24 at 09:00 AM'],
  ['missed', held(2), 'Missed|5th Mar, 24'],
  ['made up for', held(2, { isComplete: true }), 'Attended|5th Mar, 24 at 09:00 AM'],
  ['recorded', held(2, { isRecordingAvailable: true }), 'Recording available|5th Mar, 24'],
  ['going on', held(2, {}, { scheduledDate: at('14T11:45') }), 'Live now|5th Mar, 24'],
  ['still being counted', held(3, {}, { isSyncingInProgress: true }), 'Awaiting sync|'],
  ['unknown', held(0), '|5th Mar, 24'],
])('says where a live class stands: %s', (_, record, text) => {
  const { title, date } = liveStatus(of({ moduleType: 2, ...record }), false);
  expect(`${title}|${date}`).toBe(text);
});

it.each([
  ['<p>One</p><p>two <b>three</b> four</p>', 'One two <b>three</b>…'],
  ['a &amp; b<script>steal()</script>', 'a &amp; b'],
  ['<a href="https://x.org">word</a> <img src="https://x.org/a.png">', 'word'],
])('clips a description by its visible text: %s', (html, clipped) => {
  expect(clipHtml(html, 13)).toBe(clipped);
});
