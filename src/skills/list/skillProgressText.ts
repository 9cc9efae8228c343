import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Skill } from '../../models/Skill';

/** What a skill's card says about the learner's progress in its modules. */
export function skillProgressText(skill: Skill): string {
  const { modulesCount, completedModules, explorableModulesCount } = skill;
  const texts = CurrentLanguage.Language.skills;
  if (modulesCount > 0 && completedModules > 0) {
    return fillTerms(texts.moduleCompleted, { completed: completedModules, total: modulesCount });
  }
  if (modulesCount > 0) {
    const text = modulesCount === 1 ? texts.moduleEnrolled : texts.modulesEnrolled;
    return fillTerms(text, { moduleCount: modulesCount });
  }
  if (explorableModulesCount > 0 && AppHelper.isExploreAvailable()) return texts.explorableModuleAvailable;
  return fillTerms(texts.noModules);
}
