export const recommendedModulesTexts = {
  addSkills: 'Add {term_skill_short_2}',
  basedOnManagerLikesEmptyMessageTitle: 'There are no {term_module_2} here yet. Please check back soon.',
  basedOnSearchEmptyMessageDescription: 'Search for something, and we’ll find more like it.',
  basedOnSearchEmptyMessageTitle: 'What would you like to learn?',
  basedOnSkillsEmptyMessageDescription: 'Add {term_skill_short_2} to get {term_module_2} that suit you.',
  basedOnSkillsEmptyMessageTitle: 'No {term_module_2} for your {term_skill_short_2} yet',
};
