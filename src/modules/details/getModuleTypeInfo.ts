import { AppHelper } from '../../core/AppHelper';
import { urlPart } from '../../core/lib/urlPart';
import { type MethodType, MethodTypes } from '../../core/requests/AjaxCaller';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { Module } from '../../models/module/Module';

export interface EnrolmentRequest {
  moduleTypeText: string;
  /** Under the main API; empty for kinds that nobody enrols in from here. */
  enrollingUrl: string;
  callType: MethodType;
  parameterString: object;
  moduleCourseType: number | null;
}

interface EnrolmentOptions {
  batchId: number;
  /** The server looks for batches at the same time. */
  checkOverlaps: boolean;
  /** The module belongs to a journey that somebody else chose for the learner. */
  isPushedJourney: boolean;
}

const { ModuleTypes, ModuleEnrollmentTypes } = Module;
const { GET, POST } = MethodTypes;

const segments = (...values: unknown[]) => values.map(urlPart).join('/');

const read = (moduleTypeText: string, enrollingUrl: string): EnrolmentRequest => ({
  moduleTypeText,
  enrollingUrl,
  callType: GET,
  parameterString: {},
  moduleCourseType: null,
});

/** How a learner is enrolled in a module of its kind. */
export function getModuleTypeInfo(
  module: LearnerModule,
  { batchId, checkOverlaps, isPushedJourney }: EnrolmentOptions,
): EnrolmentRequest {
  const { moduleId, moocModuleId, isHostedModule, moduleType } = module;
  const outside = (id: number) => read('MOOC Module', `api/module/enrolltoMoocModule/${segments(id)}`);
  switch (moduleType) {
    case ModuleTypes.SELFPACED:
      return isHostedModule
        ? outside(moocModuleId)
        : read('Selfpaced', `api/module/enrolltoSelfPacedModule/${segments(moduleId)}`);
    case ModuleTypes.MOOC:
      return outside(moduleId);
    case ModuleTypes.CLASSROOM: {
      const type = isPushedJourney ? ModuleEnrollmentTypes.PUSH : ModuleEnrollmentTypes.SELF;
      const way = segments(moduleId, batchId, AppHelper.getAppUser().userId, type);
      return read(
        'classroom',
        `api/module/enrolltoClassroomModule/${way}?checkOverlaps=${checkOverlaps === true}`,
      );
    }
    case ModuleTypes.LIVE:
      return {
        moduleTypeText: 'Live',
        enrollingUrl: 'api/module/enrolltoLiveModule',
        callType: POST,
        parameterString: { logoIdentifier: '', moduleId },
        moduleCourseType: module.getMetaInformation().moduleCourseType ?? null,
      };
    default:
      return read('', '');
  }
}
