import { createContext } from 'react';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import type { SkillRecord } from '../../../models/Skill';
import type { LoadingState } from '../../../ui/lists/LoadingState';
import type { CoachingFile } from '../CoachingFilePicker';

/** The reportee's skills may carry their name as `skillName`. */
export type CoachedSkill = SkillRecord & { skillId: number; skillName?: string };

export const skillNameOf = ({ name, skillName }: CoachedSkill) => name || skillName || '';

/** The modules that are recommended for one skill. */
export interface RecommendedSkillLearning {
  skillId: number;
  title: string;
  /** One element: the skill's modules. */
  data: [LearnerModule[]];
  /** They could not be loaded. */
  hasFailed?: boolean;
}

export interface PerformanceCoaching {
  skills: CoachedSkill[];
  skillLoadingState: LoadingState;
  retrySkills: () => void;
  /** What can be added to them. */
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

/** What the tabs of a performance coaching share; the screen around them keeps it. */
export const PerformanceCoachingContext = createContext({} as PerformanceCoaching);
