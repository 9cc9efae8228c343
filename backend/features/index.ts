import { accountPages } from './accountPages.ts';
import { activityRoutes } from './activities.ts';
import { adaptiveAssessmentRoutes } from './adaptiveAssessment.ts';
import { addSkillRoutes } from './addSkills.ts';
import { approvalRoutes } from './approvals.ts';
import { assets } from './assets.ts';
import { assignmentRoutes } from './assignments.ts';
import { attachments } from './attachments.ts';
import { calendarRoutes } from './calendar.ts';
import { certificateRoutes } from './certificates.ts';
import { channels } from './channels.ts';
import { chatRoutes } from './chat.ts';
import { chatDatabase } from './chatDatabase.ts';
import { classroomRoutes } from './classroom.ts';
import { clientServices } from './clientServices.ts';
import { clientSignOn } from './clientSignOn.ts';
import { coachingRoutes } from './coaching.ts';
import { collectionRoutes } from './collections.ts';
import { collectors } from './collectors.ts';
import { contentRoutes } from './content.ts';
import { contestRoutes } from './contests.ts';
import { creatorRoutes } from './creators.ts';
import { dashboardRoutes } from './dashboard.ts';
import { discovery } from './discovery.ts';
import { documentParser } from './documentParser.ts';
import { enrolmentRoutes } from './enrolment.ts';
import { evaluationRoutes } from './evaluations.ts';
import { exploreRoutes } from './explore.ts';
import { faceCheckRoutes } from './faceCheck.ts';
import { feedRoutes } from './feed.ts';
import { feedWritingRoutes } from './feedWriting.ts';
import { flashcardRoutes } from './flashcards.ts';
import { guests } from './guests.ts';
import { homeRoutes } from './home.ts';
import { homePopupRoutes } from './homePopups.ts';
import { journeyRoutes } from './journeys.ts';
import { lapseRoutes } from './lapses.ts';
import { leaderboardRoutes } from './leaderboard.ts';
import { liveClassRoutes } from './liveClass.ts';
import { liveModuleRoutes } from './liveModules.ts';
import { mailbox } from './mailbox.ts';
import { mediaRoutes } from './mediaServer.ts';
import { metricRoutes } from './metrics.ts';
import { moduleListRoutes } from './moduleLists.ts';
import { moduleReportRoutes } from './moduleReports.ts';
import { moduleRoutes } from './modules.ts';
import { mySkillRoutes } from './mySkills.ts';
import { notificationRoutes } from './notifications.ts';
import { ojtRoutes } from './ojt.ts';
import { onboardingRoutes } from './onboarding.ts';
import { ownCertificateRoutes } from './ownCertificates.ts';
import { ownProfileRoutes } from './ownProfile.ts';
import { packages } from './packages.ts';
import { passwords } from './passwords.ts';
import { peopleRoutes } from './people.ts';
import { peopleAnalyticsRoutes } from './peopleAnalytics.ts';
import { pointRoutes } from './points.ts';
import { profile } from './profile.ts';
import { quizRoutes } from './quiz.ts';
import { reporteeRoutes } from './reportees.ts';
import { reportRoutes } from './reports.ts';
import { searchRoutes } from './search.ts';
import { signatureRoutes } from './signatures.ts';
import { signInRoutes } from './signIn.ts';
import { directory, signOnPages } from './signOnPages.ts';
import { skillAssessmentRoutes } from './skillAssessments.ts';
import { skillContentRoutes } from './skillContent.ts';
import { skillLearningRoutes } from './skillLearning.ts';
import { skillPageRoutes } from './skillPages.ts';
import { skillRoutes } from './skills.ts';
import { teamRoutes } from './teams.ts';
import { themedQuizRoutes } from './themedQuiz.ts';
import { todoRoutes } from './todo.ts';
import { trainingDashboard } from './trainingDashboard.ts';
import { uploads } from './uploads.ts';
import { videoRoutes } from './video.ts';
import { walletRoutes } from './wallet.ts';
import { webAppRoutes } from './webApps.ts';
import { webPages } from './webPages.ts';
import { youtube } from './youtube.ts';

/** Everything that the local back end answers, with one file for each feature. */
export const features = [
  discovery,
  signInRoutes,
  signOnPages,
  accountPages,
  directory,
  clientSignOn,
  clientServices,
  passwords,
  guests,
  profile,
  ownProfileRoutes,
  onboardingRoutes,
  ownCertificateRoutes,
  signatureRoutes,
  walletRoutes,
  mailbox,
  notificationRoutes,
  skillRoutes,
  skillPageRoutes,
  addSkillRoutes,
  mySkillRoutes,
  skillAssessmentRoutes,
  skillLearningRoutes,
  moduleRoutes,
  enrolmentRoutes,
  classroomRoutes,
  approvalRoutes,
  assignmentRoutes,
  exploreRoutes,
  searchRoutes,
  leaderboardRoutes,
  pointRoutes,
  contestRoutes,
  journeyRoutes,
  liveModuleRoutes,
  liveClassRoutes,
  mediaRoutes,
  todoRoutes,
  moduleListRoutes,
  calendarRoutes,
  activityRoutes,
  videoRoutes,
  flashcardRoutes,
  quizRoutes,
  themedQuizRoutes,
  adaptiveAssessmentRoutes,
  homeRoutes,
  dashboardRoutes,
  homePopupRoutes,
  collectors,
  certificateRoutes,
  coachingRoutes,
  metricRoutes,
  lapseRoutes,
  peopleAnalyticsRoutes,
  moduleReportRoutes,
  collectionRoutes,
  contentRoutes,
  creatorRoutes,
  faceCheckRoutes,
  feedRoutes,
  feedWritingRoutes,
  teamRoutes,
  reportRoutes,
  peopleRoutes,
  reporteeRoutes,
  skillContentRoutes,
  uploads,
  documentParser,
  attachments,
  chatRoutes,
  chatDatabase,
  channels,
  evaluationRoutes,
  trainingDashboard,
  ojtRoutes,
  webAppRoutes,
  webPages,
  packages,
  youtube,
  assets,
];
