import { AppHelper } from '../core/AppHelper';
import { AppEvents } from '../core/events/AppEvents';
import { readList } from '../core/lib/readValues';
import { getJson } from '../core/requests/request';
import type { SkillRecord } from './Skill';

let skills: Promise<SkillRecord[]> | null = null;
/** The user that `skills` belong to. Somebody else may have signed in since. */
let owner: unknown = null;

function fetchSkills(): Promise<SkillRecord[]> {
  // Clears the cache after a failure, unless it already holds a newer request.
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
  /** All callers share one request. It rejects with the failure object, and the next call asks again. */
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

// Fired when the learner's skills may have changed.
AppEvents.bind('refreshSkillList', CachedSkillHelper.clearCache);
