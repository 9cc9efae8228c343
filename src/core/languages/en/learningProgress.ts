export const learningProgressTexts = {
  assignedSkills: 'Assigned {term_skill_short_2}',
  certificates: 'Certificates earned',
  contentFolders: 'Content folders',
  kpiScore: 'Performance score',
  learningTime: 'Learning time',
  metricsCalendar: 'Your Metrics Calendar',
  missedModules: 'Missed {term_module_2}',
  ownSkills: 'Self-assigned {term_skill_short_2}',
  posts: '{term_buzz_1} posts',
  rank: 'Leaderboard rank',
  scorecard: 'View my scorecard',
  scorecard2: 'View my LAP scorecard',
};
