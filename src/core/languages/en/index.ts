import { activityTexts } from './activity';
import { adaptiveJourneyTexts } from './adaptiveJourney';
import { artifactTexts } from './artifact';
import { buzzTexts } from './buzz';
import { calendarTexts } from './calendar';
import { chatTexts } from './chat';
import { classroomTexts } from './classroom';
import { coachTexts } from './coach';
import { contentCollectionTexts } from './contentCollection';
import { contestTexts } from './contest';
import { courseCollectionsTexts } from './courseCollections';
import { creatorEconomyTexts } from './creatorEconomy';
import { drawerTexts } from './drawer';
import { exploreTexts } from './explore';
import { fileUploadTexts } from './fileUpload';
import { filterTexts } from './filter';
import { firstTexts } from './firstTexts';
import { formsTexts } from './forms';
import { headerTexts } from './header';
import { helmetAdherenceTexts } from './helmetAdherence';
import { journeyTexts } from './journey';
import { leaderBoardTexts } from './leaderBoard';
import { leaderBoardEventMessageTexts } from './leaderBoardEventMessage';
import { learnerAnalyticsTexts } from './learnerAnalytics';
import { learningContentTexts } from './learningContent';
import { learningProgressTexts } from './learningProgress';
import { learningQuotientTexts } from './learningQuotient';
import { liveClassTexts } from './liveClass';
import { lxpOnboardingTexts } from './lxpOnboarding';
import { metricsTexts } from './metrics';
import { moduleTexts } from './module';
import { myReporteesTexts } from './myReportees';
import { mySkillsTexts } from './mySkills';
import { newSearchTexts } from './newSearch';
import { notificationTexts } from './notification';
import { ojtTexts } from './ojt';
import { peopleAnalyticsTexts } from './peopleAnalytics';
import { peopleEvaluationTexts } from './peopleEvaluation';
import { preferredLanguagePickerTexts } from './preferredLanguagePicker';
import { profileTexts } from './profile';
import { programTexts } from './program';
import { quizRevampTexts } from './quizRevamp';
import { recommendationTexts } from './recommendation';
import { recommendationCategoriesTexts } from './recommendationCategories';
import { recommendedModulesTexts } from './recommendedModules';
import { refreshTexts } from './refresh';
import { skillsTexts } from './skills';
import { teamTexts } from './team';
import { termsTexts } from './terms';
import { themeTexts } from './theme';
import { videoTexts } from './video';
import { walletTexts } from './wallet';
import { youtubeTexts } from './youtube';

export const english = {
  ...firstTexts,
  module: moduleTexts,
  mySkills: mySkillsTexts,
  activity: activityTexts,
  filter: filterTexts,
  peopleAnalytics: peopleAnalyticsTexts,
  coach: coachTexts,
  ojt: ojtTexts,
  buzz: buzzTexts,
  team: teamTexts,
  journey: journeyTexts,
  explore: exploreTexts,
  artifact: artifactTexts,
  quizRevamp: quizRevampTexts,
  classroom: classroomTexts,
  peopleEvaluation: peopleEvaluationTexts,
  liveClass: liveClassTexts,
  leaderBoardEventMessage: leaderBoardEventMessageTexts,
  adaptiveJourney: adaptiveJourneyTexts,
  terms: termsTexts,
  fileUpload: fileUploadTexts,
  profile: profileTexts,
  chat: chatTexts,
  lxpOnboarding: lxpOnboardingTexts,
  drawer: drawerTexts,
  creatorEconomy: creatorEconomyTexts,
  wallet: walletTexts,
  contentCollection: contentCollectionTexts,
  leaderBoard: leaderBoardTexts,
  video: videoTexts,
  metrics: metricsTexts,
  calendar: calendarTexts,
  notification: notificationTexts,
  skills: skillsTexts,
  learningProgress: learningProgressTexts,
  learningQuotient: learningQuotientTexts,
  recommendationCategories: recommendationCategoriesTexts,
  learningContent: learningContentTexts,
  recommendedModules: recommendedModulesTexts,
  youtube: youtubeTexts,
  myReportees: myReporteesTexts,
  newSearch: newSearchTexts,
  preferredLanguagePicker: preferredLanguagePickerTexts,
  refresh: refreshTexts,
  learnerAnalytics: learnerAnalyticsTexts,
  recommendation: recommendationTexts,
  courseCollections: courseCollectionsTexts,
  program: programTexts,
  theme: themeTexts,
  contest: contestTexts,
  forms: formsTexts,
  header: headerTexts,
  helmetAdherence: helmetAdherenceTexts,
};

export type StringTable = typeof english;
