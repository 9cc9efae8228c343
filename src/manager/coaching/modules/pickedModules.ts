import { parseJson } from '../../../core/lib/parseJson';
import type { LearnerModuleRecord } from '../../../models/module/LearnerModule';
import type { Module } from '../../../models/module/Module';
import { toModule } from '../../../modules/cards/toModule';
import {
  type LearningContentItem,
  LearningContentType,
} from '../../../search/learningContent/LearningContentType';

/** A module as the older or the new search returns it. */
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

/** Turns a module record into the type that the organisation's search returns. */
export function toPickedModule(info: LearnerModuleRecord, isNewSearchEnabled: boolean): PickedModule {
  if (!isNewSearchEnabled) return toModule(info);
  const { moduleId, name, moduleImageUrl, skillId, skillName, estimatedTime } = info;
  return {
    id: moduleId ?? 0,
    type: LearningContentType.Module,
    name: name ?? '',
    imageUrl: moduleImageUrl ?? '',
    providerImageUrl: parseJson(info.providerMeta)?.imageUrl ?? '',
    // `estimatedTime` is in minutes, `duration` in seconds.
    duration: (estimatedTime ?? 0) * 60,
    skills: skillId ? [{ id: skillId, name: skillName ?? '' }] : [],
  };
}
