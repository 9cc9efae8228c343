import { dayjs } from '../../core/dates/dayjs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { Module } from '../../models/module/Module';
import { ARTIFACT_FILTER_FACET_KEYS, ModuleFilterKeys } from './filterKeys';
import { monthOf, tagsOf } from './ModuleFilterFacets';

const namesIn = (text: string): string[] =>
  text
    .split(',')
    .map((name) => name.trim())
    .filter(Boolean);

/** Skill names come as a list, as one text with commas, or as the single name of old records. */
export function skillNamesOf({ skillNames, skillName }: any): string[] {
  const source = skillNames || skillName || '';
  if (Array.isArray(source)) {
    return source.flatMap((name) => (typeof name === 'string' ? (name.trim() ? [name.trim()] : []) : []));
  }
  if (typeof source === 'string' && source.trim()) return namesIn(source);
  return typeof skillName === 'string' && skillName.trim() ? [skillName.trim()] : [];
}

const byText = (first: any, second: any) => {
  if (first === second) return 0;
  if (first == null || second == null) return first == null ? 1 : -1;
  return first < second ? -1 : 1;
};

const monthStart = (month: string | undefined) => (month ? dayjs(month, 'MMM YYYY').valueOf() : 0);
const newestFirst = (first: string | undefined, second: string | undefined) =>
  monthStart(second) - monthStart(first);

function tagNames(items: any[], isPrimary: boolean): string[] {
  const names = items.flatMap(tagsOf).flatMap((tag) => (tag.isPrimary === isPrimary ? tag.tagName : []));
  // As soon as some items have tags, the others can be found by the option "none".
  return names.length > 0 ? [...names, CurrentLanguage.Language.filter.none] : [];
}

/** The different values that the items have for a module facet, in the order in which they are offered. */
export function moduleFacetValues(items: any[], key: string, areSkillsFromNameList: boolean): any[] {
  const read = (): any[] => {
    switch (key) {
      case ModuleFilterKeys.SKILL_NAME:
        return areSkillsFromNameList ? items.flatMap(skillNamesOf) : items.map((item) => item.skillName);
      case ModuleFilterKeys.PRIMARY_TAGS:
        return tagNames(items, true);
      case ModuleFilterKeys.SECONDARY_TAGS:
        return tagNames(items, false);
      case ModuleFilterKeys.MODULE_TYPE:
        return items.map((item) => Module.getModuleTypeText(item));
      case ARTIFACT_FILTER_FACET_KEYS.PUBLISHED_ON:
        return items.map((item) => monthOf(item.publishedOn));
      default:
        return items.map((item) => item[key]);
    }
  };
  const order = key === ARTIFACT_FILTER_FACET_KEYS.PUBLISHED_ON ? newestFirst : byText;
  return [...new Set(read())].sort(order);
}

const analyticsFields: Record<string, string> = {
  [ARTIFACT_FILTER_FACET_KEYS.PROVIDERS]: 'artifactProvider',
  [ARTIFACT_FILTER_FACET_KEYS.TYPES]: 'artifactType',
};

interface SkillRecord {
  id: number | string;
  label: string;
}

const skillsOf = ({ skills }: any): (string | SkillRecord)[] => {
  if (typeof skills === 'string') return namesIn(skills);
  return (skills ?? []).map(({ optionId, label }: any) => ({ id: optionId, label: label ?? optionId }));
};

/** The different values that items in a manager's analytics have for a facet. Skills keep their order. */
export function artefactFacetValues(items: any[], key: string): (string | SkillRecord)[] {
  if (key === ARTIFACT_FILTER_FACET_KEYS.SKILLS) return [...new Set(items.flatMap(skillsOf))];
  const values = items.flatMap((item) => item[analyticsFields[key]] ?? []);
  return [...new Set(values)].sort(byText);
}
