export const learningQuotientTexts = {
  achieved: 'Achieved',
  category: 'Category',
  digitalLearning: 'Digital learning',
  functional: 'Functional',
  learningQuotientTitle: 'Learning quotient',
  overallLQScore: 'Overall score',
  softSkill: 'Soft skills',
  target: 'Target',
  title: 'Your learning quotient',
};
