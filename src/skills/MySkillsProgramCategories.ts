/** The categories of the skill framework, by the names that skill records carry. */
export const MySkillsProgramCategories = {
  MINDSET: 'Mindsets',
  LEADERSHIP_SKILLS: 'Leadership Skills',
  FUNCTIONAL_SKILLS: 'Functional Skills',
  DIGITAL_TOOLS: 'Digital Tools',
  META: 'Meta Skills',
} as const;
