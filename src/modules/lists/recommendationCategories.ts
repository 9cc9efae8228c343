import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readRecord, readRecords } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { RecommendationCategories as Ids } from '../../models/recommendations/RecommendationCategories';
import type { UserDefinedField } from './ExploreModulesDataHelper';

export interface RecommendationCategory {
  id: number;
  enabled: boolean;
  /** The profile field that recommendations go by. Only set for the category of user-defined fields. */
  udfId?: number;
}

const configured = (): RecommendationCategory[] =>
  readRecords(Object.values(readRecord(ApplicationSettingsHelper.getRecommendedCategories)));

export const areRecommendationsConfigured = () => configured().length > 0;

/**
 * The categories that the organisation has switched on. Similar interests are left out, because they have no
 * list of their own.
 */
export const getOfferedCategories = () =>
  configured().filter(({ enabled, id }) => enabled === true && id !== Ids.BASED_ON_SIMILAR_INTERESTS);

/** Returns '' for an unknown category. */
export function getRecommendationCategoriesTitle(id: number): string {
  const { recommendationCategories: texts, mySkills } = CurrentLanguage.Language;
  const titles: Record<number, string> = {
    [Ids.BASED_ON_YOUR_SEARCH]: texts.yourRecentSearch,
    [Ids.BASED_ON_YOUR_LIKES]: texts.topicYouLike,
    [Ids.BASED_ON_UDF]: texts.peerLearningUdf,
    [Ids.BASED_ON_SKILLS]: texts.whatIsTrendingOnYourSkills,
    [Ids.BASED_ON_NEWLY_ADDED_TO_SKILLS]: texts.newlyAddedOnYourSkills,
    [Ids.BASED_ON_MANAGER_LIKES]: texts.whatYourManagerLikes,
    [Ids.BASED_ON_SIMILAR_INTERESTS]: mySkills.interestBased,
    [Ids.BASED_ON_YOUR_SKILL_GAP]: texts.basedOnSkillGap,
  };
  return fillTerms(titles[id] ?? '');
}

type UserFields = { fieldId: number; fieldValue: unknown }[] | null | undefined;

/** Whether the learner's profile has one of the field's allowed values. */
export function hasFieldValue([field]: UserDefinedField[], userFields: UserFields): boolean {
  const own = userFields?.find(({ fieldId }) => fieldId === field?.fieldId);
  const values = field?.allowedValues ?? [];
  return own !== undefined && values.some(({ listItemId }) => String(listItemId) === String(own.fieldValue));
}

/**
 * The server's answers about which categories apply to the learner. A question that wasn't necessary leaves
 * its answer undefined.
 */
export interface CategoryChecks {
  hasFieldValue?: boolean;
  hasManagerContent?: boolean;
}

export const keepApplicable = (categories: RecommendationCategory[], checks: CategoryChecks) =>
  categories.filter(
    ({ id }) =>
      !(id === Ids.BASED_ON_UDF && checks.hasFieldValue === false) &&
      !(id === Ids.BASED_ON_MANAGER_LIKES && checks.hasManagerContent === false),
  );

/**
 * The category to begin with: the one chosen before if it is still offered, otherwise a random one. If no
 * category had to be checked, the one chosen before is always kept.
 */
export function chooseCategory(
  categories: RecommendationCategory[],
  chosenId: number | undefined,
  checks: CategoryChecks,
): number | undefined {
  const isChecked = Object.keys(checks).length > 0;
  if (chosenId && (!isChecked || categories.some(({ id }) => id === chosenId))) return chosenId;
  return categories[Math.floor(Math.random() * categories.length)]?.id;
}
