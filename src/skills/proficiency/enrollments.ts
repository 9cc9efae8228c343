import { readRecords, withNumbers } from '../../core/lib/readValues';
import { isEmptyReply } from '../../core/requests/expectReply';
import type { ArtifactRecord } from '../../models/module/ArtifactModule';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import type { LearnerModuleRecord } from '../../models/module/LearnerModule';
import { readDate } from '../../models/readDate';
import { fetchArtefactForSkill } from '../../search/fetchArtefactForSkill';
import { getSkillDetailsSummaryForLearner } from '../skillRequests';

export const EnrollmentFilter = { ALL: 'All', COMPLETED: 'Completed', INPROGRESS: 'In-Progress' } as const;
export type EnrollmentFilter = (typeof EnrollmentFilter)[keyof typeof EnrollmentFilter];

/** A module or content item in which the learner is enrolled, with the fields of both kinds of records. */
export interface Enrollment extends Partial<LearnerModuleRecord & ArtifactRecord> {
  enrolledOn?: string | null;
  /** Only for content items: the skill that they belong to. */
  clientSkillId?: number;
}

export const isContentItem = ({ type }: Enrollment) =>
  Object.values<unknown>(ArtifactModule.ArtifactType).includes(type);

/** Loads modules, then content items. If one of the requests fails, items of the other still count. */
export async function fetchEnrollments(skillId: number): Promise<Enrollment[]> {
  const replies = await Promise.allSettled([
    getSkillDetailsSummaryForLearner(skillId).then((modules) =>
      readRecords<Enrollment>(modules).map((module) =>
        withNumbers(module, ['moduleType', 'completionPercentage', 'estimatedTime']),
      ),
    ),
    fetchArtefactForSkill(skillId).then(({ results }) => results as Enrollment[]),
  ]);
  const items = replies.flatMap((reply) => (reply.status === 'fulfilled' ? reply.value : []));
  const failed = replies.find((reply) => reply.status === 'rejected');
  // Some servers send an empty reply instead of an empty list.
  if (failed && items.length === 0 && !isEmptyReply(failed.reason)) throw failed.reason;
  return items;
}

const isCompleted = (item: Enrollment) => item.isCompleted === true || item.completionPercentage === 100;

/** Items at 100 % also count as in progress until they are marked as completed. */
const isInProgress = ({ completionPercentage: share, isEnrolled, isCompleted }: Enrollment) =>
  (typeof share === 'number' && share >= 0 && share < 100) || (isEnrolled === true && isCompleted !== true);

export function filterEnrollments(items: Enrollment[], filter: EnrollmentFilter | null): Enrollment[] {
  if (filter === EnrollmentFilter.COMPLETED) return items.filter(isCompleted);
  return filter === EnrollmentFilter.INPROGRESS ? items.filter(isInProgress) : items;
}

const timeOf = ({ publishDate, enrolledOn }: Enrollment) =>
  (readDate(publishDate) ?? readDate(enrolledOn))?.getTime() ?? 0;

export const newestFirst = (items: Enrollment[]) =>
  [...items].sort((first, second) => timeOf(second) - timeOf(first));

/** The fields that a card shows, for a module or a content item. */
export function cardFieldsOf(item: Enrollment) {
  if (!isContentItem(item)) {
    return {
      title: item.name ?? '',
      imageUrl: item.moduleImageUrl,
      providerImageUrl: item.moduleTypeImageUrl,
      kind: item.moduleType ?? 0,
      seconds: (item.estimatedTime ?? 0) * 60,
      completion: Math.floor(item.completionPercentage ?? 0),
    };
  }
  return {
    title: item.title ?? '',
    imageUrl: item.image_url,
    providerImageUrl: item.sourceImageUrl,
    kind: item.type ?? '',
    seconds: item.estimatedDurationInSecs ?? 0,
    completion: item.isCompleted ? 100 : 0,
  };
}
