import { beforeEach, expect, it } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { LearnerModule, type LearnerModuleRecord } from '../models/module/LearnerModule';
import { getModuleTypeInfo } from './enrolmentRequests';

beforeEach(() => signInWith({}, { userId: 7 }));

const byBatch = (type: number, checkOverlaps = true) =>
  `enrolltoClassroomModule/5/51/7/${type}?checkOverlaps=${checkOverlaps}`;

it.each<[LearnerModuleRecord, Partial<Parameters<typeof getModuleTypeInfo>[1]>, string, number | null]>([
  [{ moduleType: 1 }, {}, 'enrolltoSelfPacedModule/5', null],
  [{ moduleType: 1, isHostedModule: true, moocModuleId: 88 }, {}, 'enrolltoMoocModule/88', null],
  [{ moduleType: 3 }, {}, 'enrolltoMoocModule/5', null],
  [{ moduleType: 4 }, {}, byBatch(2), null],
  [{ moduleType: 4 }, { isPushedJourney: true, checkOverlaps: false }, byBatch(1, false), null],
  [{ moduleType: 2 }, {}, 'enrolltoLiveModule', null],
  [{ moduleType: 2, metaInformation: '{"moduleCourseType":50001}' }, {}, 'enrolltoLiveModule', 50001],
])('the module %o with the options %o enrols at %s', (record, options, path, moduleCourseType) => {
  const module = new LearnerModule({ moduleId: 5, ...record });
  const request = getModuleTypeInfo(module, {
    batchId: 51,
    checkOverlaps: true,
    isPushedJourney: false,
    ...options,
  });
  expect(request).toMatchObject({ enrollingUrl: `api/module/${path}`, moduleCourseType });
  expect(request.callType).toBe(record.moduleType === 2 ? 'POST' : 'GET');
});
