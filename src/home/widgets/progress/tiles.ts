import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import type { GlyphName } from '../../../core/theme/glyphNames';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { RouteNames } from '../../../shell/RouteNames';
import { MaxedSingleWidgetViewKeys as FullScreen } from '../../../shell/widgets/MaxedSingleWidgetViewKeys';

/** The server's numbers for the kinds of scorecards. */
export const ScorecardTypes = { TYPE_1: 1, TYPE_2: 2 } as const;

export interface ProgressTile {
  /** Also the name of the tile's value among the loaded statistics. */
  key: string;
  title: string;
  /** The plural of `title`. */
  title_n?: string;
  icon?: GlyphName;
  iconSize?: number;
  /** Shows the tile's own `count` instead of a statistic. */
  isCount?: boolean;
  count?: number;
  /** The value is a number of minutes. */
  isTime?: boolean;
  /** The field of the user's profile that the tile shows. */
  metaDataKey?: string;
  hideWhenZero?: boolean;
  enableOnPress?: boolean;
  routeName?: string;
  /** The full-screen widget that a press opens. */
  keyParams?: number;
  scoreCardType?: number;
  /** False when the organisation doesn't use the feature that the tile is about. */
  isAvailable?: boolean;
}

/** The tiles of the first row. The date filter applies only to them. */
export const LearningStatisticsKeys = [
  'enrolledModules',
  'completedModules',
  'missedModules',
  'timeSpentInMinutes',
  'certificatesEarned',
  'buzzPostsPosted',
];

const opens = (keyParams: number) => ({
  enableOnPress: true,
  routeName: RouteNames.MAXED_SINGLE_WIDGET_VIEW,
  keyParams,
});

/** All tiles, in their order. `splitTiles` leaves out those that have nothing to show. */
export function getDashboardItems(): ProgressTile[] {
  const { learningProgress, peopleAnalytics, drawer, mySkills, team, wallet } = CurrentLanguage.Language;
  const tiles: ProgressTile[] = [
    {
      key: 'enrolledModules',
      title: peopleAnalytics.enrolledModules,
      icon: ImageAssets.modulesSVG,
      ...opens(FullScreen.ENROLLED_MODULES),
    },
    {
      key: 'completedModules',
      title: drawer.completedModulesTitle,
      icon: ImageAssets.completed,
      ...opens(FullScreen.COMPLETED_MODULES),
    },
    {
      key: 'missedModules',
      title: learningProgress.missedModules,
      icon: ImageAssets.missedmodules,
      ...opens(FullScreen.MISSED_MODULES),
    },
    {
      key: 'timeSpentInMinutes',
      title: learningProgress.learningTime,
      icon: ImageAssets.time2SVG,
      isTime: true,
    },
    {
      key: 'certificatesEarned',
      title: learningProgress.certificates,
      icon: ImageAssets.certificate,
      ...opens(FullScreen.MY_CERTIFICATES),
    },
    { key: 'buzzPostsPosted', title: learningProgress.posts, icon: ImageAssets.buzzUnfilledSVG },
    { key: 'currentUserRank', title: learningProgress.rank, icon: ImageAssets.leaderboardUnfilled },
    {
      key: 'confirmedTeamsCount',
      title: team.myTeamsTitle,
      icon: ImageAssets.teamsUnfilled,
      isAvailable: AppHelper.isTeamsAvailable(),
      ...opens(FullScreen.MY_TEAMS),
    },
    {
      key: 'skillsEnrolled',
      title: mySkills.enrolledSkills,
      icon: ImageAssets.skills,
      ...opens(FullScreen.SKILLS),
    },
    {
      key: 'pushedSkillCount',
      title: learningProgress.assignedSkills,
      icon: ImageAssets.skills,
      isCount: true,
    },
    { key: 'pulledSkillCount', title: learningProgress.ownSkills, icon: ImageAssets.skills, isCount: true },
    {
      key: 'contentFolder',
      title: learningProgress.contentFolders,
      icon: ImageAssets.learningContent,
      isCount: true,
    },
    {
      key: 'learnerAnalytics',
      title: mySkills.myLearning,
      icon: ImageAssets.moduleAnalytics,
      ...opens(FullScreen.LEARNER_ANALYTICS),
    },
    {
      key: 'kpiMetrics',
      title: learningProgress.kpiScore,
      icon: ImageAssets.averageScore,
      enableOnPress: true,
      routeName: RouteNames.METRICS_VIEW,
    },
    { key: 'kpiMetricsV2', title: '', icon: ImageAssets.averageScore, enableOnPress: true },
    { key: 'roleScore', title: mySkills.roleScore, icon: ImageAssets.level },
    {
      key: 'learnerWalletBalance',
      title: wallet.walletBalance,
      icon: ImageAssets.walletBalance,
      isAvailable: ApplicationSettingsHelper.hasLearningWallet,
      hideWhenZero: true,
    },
    {
      key: 'viewScorecard',
      title: learningProgress.scorecard,
      scoreCardType: ScorecardTypes.TYPE_1,
    },
    {
      key: 'viewLapScorecard',
      title: learningProgress.scorecard2,
      scoreCardType: ScorecardTypes.TYPE_2,
    },
  ];
  return tiles
    .filter(({ isAvailable = true }) => isAvailable)
    .map((tile) => ({ ...tile, title: fillTerms(tile.title) }));
}
