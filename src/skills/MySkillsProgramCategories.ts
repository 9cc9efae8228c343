/** The skill categories, with the names that the server uses in `programCategoryName`. */
export const MySkillsProgramCategories = {
  MINDSET: 'Mindsets',
  LEADERSHIP_SKILLS: 'Leadership Skills',
  FUNCTIONAL_SKILLS: 'Functional Skills',
  DIGITAL_TOOLS: 'Digital Tools',
  META: 'Meta Skills',
} as const;
