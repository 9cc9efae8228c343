import { createContext } from 'react';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import type { SkillRecord } from '../../../models/Skill';
import type { LoadingState } from '../../../ui/lists/LoadingState';
import type { CoachingFile } from '../CoachingFilePicker';

/** Some replies have the skill's name in `skillName` instead of `name`. */
export type CoachedSkill = SkillRecord & { skillId: number; skillName?: string };

export const skillNameOf = ({ name, skillName }: CoachedSkill) => name || skillName || '';

/** The modules that are recommended for one skill. */
export interface RecommendedSkillLearning {
  skillId: number;
  title: string;
  /** Always one element: the list of the skill's modules. */
  data: [LearnerModule[]];
  /** True if the modules could not be loaded. */
  hasFailed?: boolean;
}

export interface PerformanceCoaching {
  skills: CoachedSkill[];
  skillLoadingState: LoadingState;
  retrySkills: () => void;
  /** All skills of the organisation: the coach can add some of them to `skills`. */
  allSkills: CoachedSkill[];
  allSkillsState: LoadingState;
  retryAllSkills: () => void;
  strengthSkills: CoachedSkill[];
  opportunitySkills: CoachedSkill[];
  recommendedLearningSkills: RecommendedSkillLearning[];
  selectedModules: LearnerModule[];
  /** One of `SELECTED_ACTION`. */
  selectedAction: boolean;
  feedbackText: string;
  attachmentFiles: CoachingFile[];
  disableSubmitButton: boolean;
  onAddSkillToRate: (skill: CoachedSkill) => void;
  onSelectStrengthSkills: (skill: CoachedSkill) => void;
  onSelectOpportunitySkills: (skill: CoachedSkill) => void;
  retryModules: (skillId: number) => void;
  onSelectModule: (module: LearnerModule) => void;
  setSelectedAction: (action: boolean) => void;
  setFeedbackText: (text: string) => void;
  setAttachmentFiles: (files: CoachingFile[]) => void;
  addCoaching: (isPublished: boolean) => void;
}

/** State that the tabs of a performance coaching share; the screen around them holds it. */
export const PerformanceCoachingContext = createContext({} as PerformanceCoaching);
