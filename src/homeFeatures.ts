import './core/languages/allTexts';

import { contentCollections } from './content/collections/feature';
import { creators } from './content/creators/feature';
import { contentViewer } from './content/viewer/feature';
import { home } from './home/feature';
import { dashboard } from './home/widgets/feature';
import { adaptiveJourneys } from './journeys/adaptive/feature';
import { journeys } from './journeys/feature';
import { journeyLists } from './journeys/lists/feature';
import { standardJourneys } from './journeys/standard/feature';
import { contests } from './leaderboard/contests/feature';
import { leaderboard } from './leaderboard/feature';
import { liveEvent } from './live/event/feature';
import { liveJoin } from './live/join/feature';
import { runningClasses } from './live/running/feature';
import { managerAnalytics } from './manager/analytics/feature';
import { approvals } from './manager/approvals/feature';
import { coaching } from './manager/coaching/feature';
import { evaluations } from './manager/evaluations/feature';
import { kpi } from './manager/kpi/feature';
import { customDashboard } from './manager/ojt/dashboard/feature';
import { onTheJobTraining } from './manager/ojt/feature';
import { managerPeople } from './manager/people/feature';
import { managerReports } from './manager/reports/feature';
import { media } from './media/feature';
import { calendar } from './modules/calendar/feature';
import { classroom } from './modules/classroom/feature';
import { modules } from './modules/feature';
import { moduleLists } from './modules/lists/feature';
import { adaptiveAssessment } from './player/assessment/feature';
import { assignment } from './player/assignment/feature';
import { player } from './player/feature';
import { flashcards } from './player/flashcards/feature';
import { interactive } from './player/interactive/feature';
import { quiz } from './player/quiz/feature';
import { themedQuiz } from './player/quiz2/feature';
import { video } from './player/video/feature';
import { certificates } from './profile/certificates/feature';
import { profileDetails } from './profile/details/feature';
import { faceCheck } from './profile/faceCheck/feature';
import { signatures } from './profile/signatures/feature';
import { wallet } from './profile/wallet/feature';
import { search } from './search/feature';
import { shell } from './shell/feature';
import type { Feature } from './shell/registry';
import { skillAssessments } from './skills/assessments/feature';
import { career } from './skills/career/feature';
import { classicSkills } from './skills/classic/feature';
import { skillDetail } from './skills/detail/feature';
import { skillList } from './skills/list/feature';
import { mySkill } from './skills/mySkill/feature';
import { proficiencySkills } from './skills/proficiency/feature';
import { chat } from './social/chat/feature';
import { feed } from './social/feed/feature';
import { people } from './social/people/feature';
import { teams } from './social/teams/feature';
import { webapps } from './webapps/feature';
import { forms } from './webapps/forms/feature';
import { onboarding } from './webapps/onboarding/feature';
import { outsidePages } from './webapps/pages/feature';

/** Every feature that people meet once they are signed in. */
export const homeFeatures: Feature[] = [
  shell,
  home,
  dashboard,
  modules,
  calendar,
  classroom,
  moduleLists,
  player,
  adaptiveAssessment,
  assignment,
  flashcards,
  interactive,
  quiz,
  themedQuiz,
  video,
  media,
  journeys,
  adaptiveJourneys,
  journeyLists,
  standardJourneys,
  search,
  contentCollections,
  creators,
  contentViewer,
  skillAssessments,
  classicSkills,
  skillDetail,
  skillList,
  mySkill,
  proficiencySkills,
  chat,
  feed,
  people,
  teams,
  liveEvent,
  liveJoin,
  outsidePages,
  runningClasses,
  certificates,
  profileDetails,
  faceCheck,
  signatures,
  wallet,
  leaderboard,
  contests,
  managerAnalytics,
  approvals,
  coaching,
  evaluations,
  kpi,
  onTheJobTraining,
  managerPeople,
  managerReports,
  webapps,
  career,
  customDashboard,
  forms,
  onboarding,
];
