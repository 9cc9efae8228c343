import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { SvgAssets } from '../core/theme/SvgAssets';
import { ModuleTypes } from '../models/module/moduleTypes';

export const LearningContentType = {
  VIDEO: 'video',
  ARTICLE: 'article',
  PODCAST: 'podcast',
  SELF_PACED: 'self-paced',
  MOOC: 'mooc',
} as const;

/** A module or content item that is recommended for a skill. */
export interface LearningItem {
  id: number | string;
  title: string;
  /** Plain text or HTML. */
  description?: string;
  contentImageUrl?: string;
  providerImageUrl?: string;
  /** One of `LearningContentType`. */
  learningContentType: string;
  /** 'artifact' means a content item. */
  learningItemType?: 'artifact' | 'module';
  durationInSeconds: number;
  enrollments?: number;
  clientSkillId?: number;
}

/** Accepts a `LearningContentType` or the type of a module. */
export function getIconBasedOnModuleType(kind: string | number) {
  switch (kind) {
    case LearningContentType.ARTICLE:
      return SvgAssets.documentSvg;
    case LearningContentType.VIDEO:
      return SvgAssets.videoSvg;
    case LearningContentType.PODCAST:
      return SvgAssets.microphoneSvg;
    case LearningContentType.SELF_PACED:
    case LearningContentType.MOOC:
    case ModuleTypes.SELFPACED:
    case ModuleTypes.MOOC:
      return SvgAssets.clockSvg;
    default:
      return SvgAssets.moduleSvg;
  }
}

/** Whole minutes, such as "12 mins". */
export function getDurationText(seconds: number): string {
  const minutes = Math.trunc(seconds / 60);
  const { minText, minsText } = CurrentLanguage.Language.artifact;
  return `${minutes} ${minutes === 1 ? minText : minsText}`;
}
