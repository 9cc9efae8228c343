import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { LearnerModule } from '../models/module/LearnerModule';
import { LiveClassHelper } from './LiveClassHelper';

const server = fakeServer();
const modules = () => [1, 2, 3].map((moduleId) => new LearnerModule({ moduleId, lessonId: moduleId * 10 }));

it('stores in each module whether the learner attended', async () => {
  server.answer('getLearnerAttendanceStatus', [{ isAttended: true, actualSessionDuration: 45 }, {}]);
  const [first, second, third] = modules();
  await LiveClassHelper.fetchLiveSessionDetails([first, second, third]);
  expect(server.sent[0].body[1]).toEqual({ moduleId: 2, lessonId: 20 });
  expect(first).toMatchObject({ liveModuleAttendanceStatus: 1, actualSessionDuration: 45 });
  expect([second, third].map((module) => module.liveModuleAttendanceStatus)).toEqual([2, undefined]);
});

it('calls back even after a failure, and sends no request for an empty list', async () => {
  const goOn = vi.fn();
  server.refuse('getLearnerAttendanceStatus');
  await LiveClassHelper.fetchLiveSessionDetails(modules(), goOn);
  await LiveClassHelper.fetchLiveSessionDetails([], goOn);
  expect(goOn).toHaveBeenCalledTimes(2);
  expect(server.lines().filter((line) => line.includes('Attendance'))).toHaveLength(1);
});
