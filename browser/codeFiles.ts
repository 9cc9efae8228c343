import type { Rolldown } from 'vite';

type Group = Rolldown.CodeSplittingGroup & { name: string };

/** Every dashboard begins with some of these. */
const firstWidgets = [
  'home/widgets/progress/LearningDashboardWidget',
  'modules/lists/ContinueLearningModulesWidget',
  'modules/lists/RecommendationModulesWidget',
  'modules/lists/TrendingModulesWidget',
];

/**
 * What a person meets one after the other comes in one file each, with all that it needs and no earlier one has
 * brought. Left to itself, the build makes a file of whatever two screens share: a hundred crumbs, of which a
 * server hands out six at a time.
 */
const steps: Group[] = [
  { name: 'start', tags: ['$initial'] },
  // It also has to tell when the next one cannot be had.
  { name: 'log', test: /src\/core\/telemetry\/LogHelper\.ts$/ },
  { name: 'login', test: /src\/shell\/launch\/LaunchScreen\.tsx$/ },
  { name: 'home', test: /src\/(homeFeatures|ui\/icons\/drawings)\.ts$/ },
  { name: 'widgets', test: new RegExp(`src/(${firstWidgets.join('|')})\\.tsx$`) },
];

/** The login form's store is made without them, though it comes from the same package. */
const toolkit: Group = {
  name: 'toolkit',
  test: /node_modules\/(@reduxjs\/toolkit|immer)\//,
  includeDependenciesRecursively: false,
};

const groups = [toolkit, ...steps];

export const codeFiles = groups.map((group, index) => ({ ...group, priority: groups.length - index }));
