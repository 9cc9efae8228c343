import { parseJson } from '../../../core/lib/parseJson';
import type { LearnerModuleRecord } from '../../../models/module/LearnerModule';
import type { Module } from '../../../models/module/Module';
import { toModule } from '../../../modules/cards/toModule';
import {
  type LearningContentItem,
  LearningContentType,
} from '../../../search/learningContent/LearningContentType';

/** A module as one of the two searches finds it. */
export type PickedModule = Module | LearningContentItem;

export const isContentItem = (entry: PickedModule): entry is LearningContentItem => !('moduleId' in entry);

export const moduleIdOf = (entry: PickedModule): number =>
  Number(isContentItem(entry) ? entry.id : entry.moduleId);

export function skillIdOf(entry: PickedModule): number | null {
  if (!isContentItem(entry)) return entry.skillId || null;
  const [skill] = entry.skills ?? [];
  return skill?.id ?? null;
}

export const isPicked = (selection: PickedModule[], entry: PickedModule) =>
  selection.some((one) => moduleIdOf(one) === moduleIdOf(entry));

export const without = (selection: PickedModule[], entry: PickedModule) =>
  selection.filter((one) => moduleIdOf(one) !== moduleIdOf(entry));

/** What is known of a module, in the form in which the search in use finds it. */
export function toPickedModule(info: LearnerModuleRecord, isNewSearchEnabled: boolean): PickedModule {
  if (!isNewSearchEnabled) return toModule(info);
  const { moduleId, name, moduleImageUrl, skillId, skillName, estimatedTime } = info;
  return {
    id: moduleId ?? 0,
    type: LearningContentType.Module,
    name: name ?? '',
    imageUrl: moduleImageUrl ?? '',
    providerImageUrl: parseJson(info.providerMeta)?.imageUrl ?? '',
    // Minutes there, seconds here.
    duration: (estimatedTime ?? 0) * 60,
    skills: skillId ? [{ id: skillId, name: skillName ?? '' }] : [],
  };
}
