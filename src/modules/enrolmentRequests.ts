import { AppHelper } from '../core/AppHelper';
import { urlPart } from '../core/lib/urlPart';
import { type MethodType, MethodTypes } from '../core/requests/AjaxCaller';
import { requestJson } from '../core/requests/request';
import { sendCommand } from '../core/requests/sendCommand';
import { throwIfStatusFalse } from '../core/requests/throwIfRefused';
import type { LearnerModule } from '../models/module/LearnerModule';
import { Module } from '../models/module/Module';
import { createRequestTracker } from '../ui/createRequestTracker';

interface EnrolmentRequest {
  moduleTypeText: string;
  /** Relative to the main API; empty for module types without an enrolment. */
  enrollingUrl: string;
  callType: MethodType;
  parameterString: object;
  moduleCourseType: number | null;
}

interface EnrolmentOptions {
  batchId?: number;
  /** Makes the server look for other batches at the same time. */
  checkOverlaps?: boolean;
  /** The module belongs to a journey that somebody else chose for the learner. */
  isPushedJourney?: boolean;
  /** Cards don't know a hosted module's `moocModuleId`, so they enrol with the module's own id. */
  isFromCard?: boolean;
}

type ModuleToEnrol = Pick<Module, 'moduleId' | 'moduleType' | 'getMetaInformation'> &
  Partial<Pick<LearnerModule, 'moocModuleId' | 'isHostedModule'>>;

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

/** The request that enrols a learner in a module of this type. */
export function getModuleTypeInfo(
  module: ModuleToEnrol,
  { batchId, checkOverlaps, isPushedJourney, isFromCard }: EnrolmentOptions = {},
): EnrolmentRequest {
  const { moduleId, moocModuleId, isHostedModule, moduleType } = module;
  const outside = (id: number | undefined) =>
    read('MOOC Module', `api/module/enrolltoMoocModule/${segments(id)}`);
  switch (moduleType) {
    case ModuleTypes.SELFPACED:
      return isHostedModule && !isFromCard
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

const DIRECT_TYPES: number[] = [ModuleTypes.SELFPACED, ModuleTypes.MOOC, ModuleTypes.LIVE];

/** Whether a card can enrol. Other module types have batches or steps to choose from, on their own pages. */
export const canEnrollDirectly = (moduleType: number) => DIRECT_TYPES.includes(moduleType);

/** The modules that the learner is being enrolled in, for cards and pages alike: both offer to enrol. */
export const enrolments = createRequestTracker();

/** Enrols from a card. */
export async function enrollToModule(module: Module): Promise<void> {
  const { enrollingUrl, callType, parameterString } = getModuleTypeInfo(module, { isFromCard: true });
  await sendCommand(AppHelper.getApiUrl(enrollingUrl), callType === POST ? parameterString : undefined);
}

/**
 * Enrols from a module's own page. A classroom's reply may also name another batch at the same time, or say
 * that the learner has to wait.
 */
export async function sendEnrolment(request: EnrolmentRequest, isClassroom: boolean): Promise<any> {
  const { enrollingUrl, callType, parameterString } = request;
  const reply = await requestJson({
    serviceUrl: AppHelper.getApiUrl(enrollingUrl),
    callType,
    parameterString: Object.keys(parameterString).length > 0 ? JSON.stringify(parameterString) : undefined,
  });
  if (!isClassroom) throwIfStatusFalse(reply);
  return reply;
}

interface SkillOrigin {
  /** Set when the learner enrols on a module's own page. Cards and a change of batch leave it out. */
  isSelfEnrolled?: boolean;
  /** Whether the learner wants the skill itself, not only the module. */
  isWanted?: boolean;
}

/** Adds a skill to the learner's own. */
export async function mapSkillToLearner(
  skillId: number | undefined,
  { isSelfEnrolled = false, isWanted = false }: SkillOrigin = {},
): Promise<void> {
  await sendCommand(AppHelper.getApiUrl('api/skill/mapSpecificSkillsToUser'), {
    skills: [{ skillId }],
    userContext: AppHelper.UserContexts.LEARNER,
    ...(isSelfEnrolled && { isSelfEnrolled }),
    ...(isWanted && { isSkillDrivenEnrolment: true, metaData: JSON.stringify({ enrollmentSource: 1 }) }),
  });
}
