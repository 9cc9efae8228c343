import type { Skill } from '../../models/Skill';

export interface SkillSection {
  /** The program's name; empty for skills without one. */
  title: string;
  programId: number;
  data: Skill[];
}

export function skillSections(skills: Skill[]): SkillSection[] {
  const sections = new Map<string, SkillSection>();
  for (const skill of skills) {
    const { programName: title, programId } = skill;
    const section = sections.get(title) ?? { title, programId, data: [] };
    section.data.push(skill);
    sections.set(title, section);
  }
  return [...sections.values()].sort((first, second) => first.programId - second.programId);
}
