import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readRecord } from '../../core/lib/readValues';
import { ModuleBatch } from '../../models/classroom/ModuleBatch';
import { Module } from '../../models/module/Module';

function enrolledText(module: Module): string {
  const { enrolledText, completedText } = CurrentLanguage.Language.common;
  if (module.isEnrolledAlready) return enrolledText;
  const { batchInfo, participationLog } = module;
  if (!module.isClassRoomModule() || !batchInfo) return '';
  const isNominated = readRecord(batchInfo.batchMetaData).isNominationBatch;
  if (isNominated || batchInfo.batchStatus !== Module.States.COMPLETED || !participationLog) {
    return enrolledText;
  }
  const { attendance } = readRecord(participationLog);
  return attendance === ModuleBatch.ParticipantAttendanceStatus.PRESENT ? completedText : '';
}

/** The learner's status in a module, in one word; empty if they haven't enrolled. */
export const getEnrolmentLabel = (module: Module): string =>
  module.isComplete ? CurrentLanguage.Language.common.completedText : enrolledText(module);

/** The first skill of a module, and how many there are besides. */
export function getSkillLabel(module: Module): { name: string; others: number } {
  if (!module.skillName) return { name: '', others: 0 };
  const { skillName, skillsCount } = module.getAssociatedSkills();
  return { name: skillName || module.skillName, others: skillsCount };
}
