import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../../core/languages/inOwnTerms';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import type { GlyphName } from '../../../core/theme/glyphNames';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { RouteNames } from '../../../shell/RouteNames';
import { MaxedSingleWidgetViewKeys as FullScreen } from '../../../shell/widgets/MaxedSingleWidgetViewKeys';

/** As the server numbers the kinds of scorecards. */
export const ScorecardTypes = { TYPE_1: 1, TYPE_2: 2 } as const;

export interface ProgressTile {
  /** Also the name of its value among the loaded statistics. */
  key: string;
  title: string;
  /** The title for more than one. */
  title_n?: string;
  icon?: GlyphName;
  iconSize?: number;
  /** Shows its own `count` in place of a statistic. */
  isCount?: boolean;
  count?: number;
  /** The value is a number of minutes. */
  isTime?: boolean;
  /** Shows a field of the person's profile. */
  metaDataKey?: string;
  hideWhenZero?: boolean;
  enableOnPress?: boolean;
  routeName?: string;
  /** Which widget the full-screen host shows. */
  keyParams?: number;
  scoreCardType?: number;
  /** False where the organisation does not have what it is about. */
  isAvailable?: boolean;
}

/** What stands in the first row; the date filter applies to it. */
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

/** Every tile there may be, in order. Which of them a person sees depends on what there is to show. */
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
    .map((tile) => ({ ...tile, title: inOwnTerms(tile.title) }));
}
