import { content } from './content/feature';
import { home } from './home/feature';
import { dashboard } from './home/widgets/feature';
import { journeys } from './journeys/feature';
import { leaderboard } from './leaderboard/feature';
import { live } from './live/feature';
import { manager } from './manager/feature';
import { media } from './media/feature';
import { modules } from './modules/feature';
import { moduleLists } from './modules/lists/feature';
import { player } from './player/feature';
import { quiz } from './player/quiz/feature';
import { adaptiveQuiz } from './player/quiz2/feature';
import { profile } from './profile/feature';
import { search } from './search/feature';
import { shell } from './shell/feature';
import type { Feature } from './shell/registry';
import { skills } from './skills/feature';
import { social } from './social/feature';
import { webapps } from './webapps/feature';

/** Every feature that people meet once they are signed in. */
export const homeFeatures: Feature[] = [
  shell,
  home,
  dashboard,
  modules,
  moduleLists,
  player,
  quiz,
  adaptiveQuiz,
  media,
  journeys,
  search,
  content,
  skills,
  social,
  live,
  profile,
  leaderboard,
  manager,
  webapps,
];
