import type { Rolldown } from 'vite';

type Group = Rolldown.CodeSplittingGroup & { name: string };

/** The widgets at the top of dashboards: each dashboard begins with some of these. */
const firstWidgets = [
  'home/widgets/progress/LearningDashboardWidget',
  'modules/lists/ContinueLearningModulesWidget',
  'modules/lists/RecommendationModulesWidget',
  'modules/lists/TrendingModulesWidget',
];

/**
 * One file for each step on the way to the dashboard, with all the code that the step needs and no earlier
 * file has. By default, the build makes a file of whatever two screens share: about a hundred small ones, of
 * which browsers load only six at a time.
 */
const steps: Group[] = [
  { name: 'start', tags: ['$initial'] },
  // The log is a file of its own, since it also reports when the login file can't be loaded.
  { name: 'log', test: /src\/core\/telemetry\/LogHelper\.ts$/ },
  { name: 'login', test: /src\/shell\/launch\/LaunchScreen\.tsx$/ },
  { name: 'home', test: /src\/(homeFeatures|ui\/icons\/drawings|shell\/home\/DrawerNavigator)\.tsx?$/ },
  { name: 'widgets', test: new RegExp(`src/(${firstWidgets.join('|')})\\.tsx$`) },
];

/** The store at the login form uses only what this package re-exports from Redux: the rest loads later. */
const toolkit: Group = {
  name: 'toolkit',
  test: /node_modules\/(@reduxjs\/toolkit|immer)\//,
  includeDependenciesRecursively: false,
};

const groups = [toolkit, ...steps];

export const codeFiles = groups.map((group, index) => ({ ...group, priority: groups.length - index }));
