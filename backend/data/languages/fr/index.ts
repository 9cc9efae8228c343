import type { Texts } from '../texts.ts';
import { activity } from './activity.ts';
import { adaptiveJourney } from './adaptiveJourney.ts';
import { artifact } from './artifact.ts';
import { buzz } from './buzz.ts';
import { calendar } from './calendar.ts';
import { chat } from './chat.ts';
import { classroom } from './classroom.ts';
import { coach } from './coach.ts';
import { codePush } from './codePush.ts';
import { common } from './common.ts';
import { contentCollection } from './contentCollection.ts';
import { contest } from './contest.ts';
import { courseCollections } from './courseCollections.ts';
import { creatorEconomy } from './creatorEconomy.ts';
import { drawer } from './drawer.ts';
import { explore } from './explore.ts';
import { fileUpload } from './fileUpload.ts';
import { filter } from './filter.ts';
import { forms } from './forms.ts';
import { header } from './header.ts';
import { helmetAdherence } from './helmetAdherence.ts';
import { journey } from './journey.ts';
import { leaderBoard } from './leaderBoard.ts';
import { leaderBoardEventMessage } from './leaderBoardEventMessage.ts';
import { learnerAnalytics } from './learnerAnalytics.ts';
import { learningContent } from './learningContent.ts';
import { learningProgress } from './learningProgress.ts';
import { learningQuotient } from './learningQuotient.ts';
import { liveClass } from './liveClass.ts';
import { loadingMask } from './loadingMask.ts';
import { login } from './login.ts';
import { loginView } from './loginView.ts';
import { lxpOnboarding } from './lxpOnboarding.ts';
import { metrics } from './metrics.ts';
import { module } from './module.ts';
import { myReportees } from './myReportees.ts';
import { mySkills } from './mySkills.ts';
import { newSearch } from './newSearch.ts';
import { notification } from './notification.ts';
import { ojt } from './ojt.ts';
import { PIIDataProtection } from './PIIDataProtection.ts';
import { passwordReset } from './passwordReset.ts';
import { peopleAnalytics } from './peopleAnalytics.ts';
import { peopleEvaluation } from './peopleEvaluation.ts';
import { preferredLanguagePicker } from './preferredLanguagePicker.ts';
import { profile } from './profile.ts';
import { program } from './program.ts';
import { quizRevamp } from './quizRevamp.ts';
import { recommendation } from './recommendation.ts';
import { recommendationCategories } from './recommendationCategories.ts';
import { recommendedModules } from './recommendedModules.ts';
import { refresh } from './refresh.ts';
import { share } from './share.ts';
import { skills } from './skills.ts';
import { team } from './team.ts';
import { terms } from './terms.ts';
import { termsAndConditions } from './termsAndConditions.ts';
import { theme } from './theme.ts';
import { video } from './video.ts';
import { wallet } from './wallet.ts';
import { youtube } from './youtube.ts';

export const french: Texts = {
  common,
  loginView,
  login,
  share,
  codePush,
  loadingMask,
  PIIDataProtection,
  termsAndConditions,
  passwordReset,
  module,
  mySkills,
  activity,
  filter,
  peopleAnalytics,
  coach,
  ojt,
  buzz,
  team,
  journey,
  explore,
  artifact,
  quizRevamp,
  classroom,
  peopleEvaluation,
  liveClass,
  leaderBoardEventMessage,
  adaptiveJourney,
  terms,
  fileUpload,
  profile,
  chat,
  lxpOnboarding,
  drawer,
  creatorEconomy,
  wallet,
  contentCollection,
  leaderBoard,
  video,
  metrics,
  calendar,
  notification,
  skills,
  learningProgress,
  learningQuotient,
  recommendationCategories,
  learningContent,
  recommendedModules,
  youtube,
  myReportees,
  newSearch,
  preferredLanguagePicker,
  refresh,
  learnerAnalytics,
  recommendation,
  courseCollections,
  program,
  theme,
  contest,
  forms,
  header,
  helmetAdherence,
};
