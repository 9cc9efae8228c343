import { AppHelper } from '../core/AppHelper';
import { AppEvents } from '../core/events/AppEvents';
import { readList } from '../core/lib/readValues';
import { getJson } from '../core/requests/request';
import type { SkillRecord } from './Skill';

let skills: Promise<SkillRecord[]> | null = null;
/** Whose they are. A session may end without a word, and somebody else sign in. */
let owner: unknown = null;

function fetchSkills(): Promise<SkillRecord[]> {
  // A reply that comes after the cache was cleared belongs to those who asked for it, not to the next user.
  const forget = () => {
    if (skills === asked) skills = null;
  };
  const serviceUrl = AppHelper.getApiUrl('api/skill/getSkillsForLearner/0');
  const asked: Promise<SkillRecord[]> = getJson(serviceUrl).then(
    (reply) => {
      if (!Array.isArray(reply)) forget();
      return readList(reply);
    },
    (failure) => {
      forget();
      throw failure;
    },
  );
  return asked;
}

/** The signed-in learner's skills, fetched once for all screens. */
export const CachedSkillHelper = {
  /** Everybody gets the same list; rejects with the failure object, and the next call asks again. */
  getAllSkills(): Promise<SkillRecord[]> {
    const user = AppHelper.getAppUser();
    if (!skills || owner !== user) skills = fetchSkills();
    owner = user;
    return skills;
  },

  clearCache() {
    skills = null;
  },
};

// What they have taken up or left is no longer what was fetched.
AppEvents.bind('refreshSkillList', CachedSkillHelper.clearCache);
