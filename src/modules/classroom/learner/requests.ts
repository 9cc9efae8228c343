import { AppHelper } from '../../../core/AppHelper';
import { parseJson } from '../../../core/lib/parseJson';
import { readRecord, readRecords } from '../../../core/lib/readValues';
import { urlPart } from '../../../core/lib/urlPart';
import { expectReply } from '../../../core/requests/expectReply';
import { getJson } from '../../../core/requests/request';
import { sendCommand } from '../../../core/requests/sendCommand';
import { throwIfRefused } from '../../../core/requests/throwIfRefused';
import { unlessDone } from '../../../core/requests/unlessDone';
import { BuzzPostItem } from '../../../models/buzz/BuzzPostItem';
import { LearnerModule } from '../../../models/module/LearnerModule';
import { getAllProviders, hasLeftModule } from '../../../models/module/requests';
import type { PermissionWithMeta } from '../../../models/user/User';
import type { ModuleWithActivitiesReply } from '../../ModuleActivitiesApi';
import { LearnerActivity } from './LearnerActivity';

export interface Classroom {
  module: LearnerModule;
  activities: LearnerActivity[];
  /** The learner has no place in a batch yet, so the module's details have to be shown instead. */
  isElsewhere: boolean;
}

type ClassroomReply = ModuleWithActivitiesReply & {
  userSkillRoleInfo?: { permissions?: PermissionWithMeta[] | null } | null;
};

const { NOT_ACCESSIBLE } = LearnerModule.accessabilityErrorCodes;

/** Loads the module with the learner's activities. Rejects if the learner may not open it. */
export async function getClassroom(moduleId: number | undefined): Promise<Classroom> {
  const path = `api/activity/getModuleWithActivitiesForLearner/${urlPart(moduleId)}/${AppHelper.UserContexts.LEARNER}`;
  const [reply] = await Promise.all([
    expectReply(getJson<ClassroomReply | null>(AppHelper.getApiUrl(path))),
    getAllProviders().catch(() => []),
  ]);
  if (reply.errorCode === NOT_ACCESSIBLE) throw reply;
  BuzzPostItem.setPermissionsToBuzz(reply.userSkillRoleInfo);
  if (reply.errorCode) {
    return { module: new LearnerModule(reply.moduleData), activities: [], isElsewhere: true };
  }
  return {
    module: new LearnerModule(reply),
    activities: readRecords(reply.activities).map((record) => new LearnerActivity(record)),
    isElsewhere: false,
  };
}

export interface Trainer {
  userId?: number;
  userFullName: string;
  profilePic?: string | null;
  /** A line about the person. */
  metadata_0?: string | null;
}

export async function getClassRoomParticipants(moduleId: number, batchId: number) {
  const path = `api/module/getClassRoomParticipantsList/${urlPart(moduleId)}?batchId=${urlPart(batchId)}`;
  const reply = readRecord(await getJson(AppHelper.getApiUrl(path)));
  return {
    participants: readRecords<{ userId: number }>(reply.participants),
    instructors: readRecords<Trainer>(reply.instructors),
  };
}

/**
 * Takes the learner out of their batch. Returns true if they have left the whole module, and false if they
 * are still in other batches of it.
 */
export async function leaveBatch({ moduleId, batchInfo, audienceMeta }: LearnerModule): Promise<boolean> {
  const { userId } = AppHelper.getAppUser();
  const isInOthers = readRecords(readRecord(audienceMeta).additionalBatches).length > 0;
  if (isInOthers) {
    const path = AppHelper.getApiUrl('api/module/removeClassroomModuleAudiences');
    const classRoomAudiences = [{ UserId: userId }];
    await sendCommand(path, { moduleId, classRoomAudiences, batchId: batchInfo?.batchId });
    return false;
  }
  const left = sendCommand(AppHelper.getApiUrl('api/module/unEnrollLearner'), {
    moduleId,
    participantId: userId,
  });
  // A bare "false" may only mean that the learner had left already: then the module's record decides.
  await unlessDone(
    left.then((reply) => throwIfRefused(parseJson(reply))),
    () => hasLeftModule(moduleId),
  );
  return true;
}

interface BatchFile {
  attachmentId?: number;
  fileUrl: string;
  fileExtension?: string;
  consumableUrl?: string;
}

export async function getFileAttachments(moduleId: number, batchId: number): Promise<BatchFile[]> {
  const query = `contextId=${urlPart(batchId)}&contextType=0&learnerModuleId=${urlPart(moduleId)}`;
  return readRecords(await getJson(AppHelper.getApiUrl(`api/module/getFileAttachments?${query}`)));
}
