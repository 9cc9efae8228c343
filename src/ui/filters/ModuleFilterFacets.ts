import { dayjs } from '../../core/dates/dayjs';
import { isEmptyDate } from '../../core/dates/isEmptyDate';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { Module } from '../../models/module/Module';
import type { FilterCategoryOption } from './FilterCategory';
import { type DayRangeOption, FilterOptions } from './FilterOptions';
import { ARTIFACT_FILTER_FACET_KEYS, ModuleFilterKeys } from './filterKeys';

type Rule = (items: any[], values: any[]) => any[];

export interface FilterKeyDefinition {
  key: string;
  value: number;
  filterTitle: string;
  /** Stands above the options. */
  optionsTitle: string;
  /** When empty, the options are collected from the items. */
  options: FilterCategoryOption[];
  onFilter?: Rule;
  canSkipSort?: boolean;
}

interface ModuleTag {
  tagName: string;
  isPrimary: boolean;
}

export const tagsOf = (item: any): ModuleTag[] => item.discoverabilityData?.moduleTags ?? [];

export const monthOf = (publishedOn: string | undefined): string | undefined =>
  isEmptyDate(publishedOn) ? undefined : dayjs(publishedOn, 'YYYY-MM-DD').format('MMM YYYY');

const fieldRule =
  (field: string): Rule =>
  (items, values) =>
    items.filter((item) => values.includes(item[field]));

function progressStatus(completionPercentage: number, completedFrom: number) {
  if (completionPercentage >= completedFrom) return Module.Status.COMPLETED;
  return completionPercentage === 0 ? Module.Status.NOT_STARTED : Module.Status.STARTED_BUT_NOT_COMPLETED;
}

function statusOf(module: any) {
  if (module.isLiveModule?.()) return progressStatus(module.completionPercentage, 80);
  if (module.isClassRoomModule?.()) {
    return module.isClassRoomModuleCompleted(module) ? Module.Status.COMPLETED : Module.Status.NOT_STARTED;
  }
  return module.isAccessible === false
    ? Module.Status.LOCKED
    : progressStatus(module.completionPercentage, 100);
}

/**
 * Keeps the items whose day is in the range of any chosen option. `direction` is 1 for ranges after today, -1
 * for ranges before.
 */
function filterByDay(items: any[], field: string, ranges: DayRangeOption[], direction: 1 | -1) {
  // Where the clocks go forward at midnight, a day begins at one o'clock, but the next one doesn't.
  const startOfDay = (days: number) =>
    dayjs()
      .add(days * direction, 'day')
      .startOf('day')
      .valueOf();
  const windows = ranges.map(({ startDate, endDate }) =>
    [startDate, endDate].map(startOfDay).sort((a, b) => a - b),
  );
  return items.filter((item) => {
    if (!item[field]) return false;
    const day = dayjs(item[field]).startOf('day').valueOf();
    return windows.some(([first, last]) => day >= first && day <= last);
  });
}

const pick = (definitions: FilterKeyDefinition[], keys: (string | { key: string })[]) =>
  keys.flatMap((wanted) => {
    const key = typeof wanted === 'string' ? wanted : wanted.key;
    return definitions.find((definition) => definition.key === key) ?? [];
  });

/** The facets for lists that are filtered on the device, and the rules that decide which items pass. */
export const ModuleFilterFacets = {
  checkModuleStatus: (module: any, values: any[]): boolean => values.includes(statusOf(module)),

  statusFilterFunction: ((items, values) =>
    items.filter((item) => ModuleFilterFacets.checkModuleStatus(item, values))) as Rule,

  publishDateFilterFunction: ((items, values) => {
    const chosen = FilterOptions.ENROLLMENT_DATE_OPTIONS().filter(({ value }) => values.includes(value));
    return filterByDay(items, ModuleFilterKeys.PUBLISH_DATE, chosen, -1);
  }) as Rule,

  moduleDueDateFilterFunction: ((items, values) => {
    const chosen = FilterOptions.DUE_DATE_OPTIONS().filter(({ value }) => values.includes(value));
    return filterByDay(items, ModuleFilterKeys.MODULE_DUE_DATE, chosen, 1);
  }) as Rule,

  /** Choosing "none" shows the untagged items alone. */
  moduleTagFilterFunction(items: any[], values: any[], isPrimary: boolean): any[] {
    if (values.includes(CurrentLanguage.Language.filter.none)) {
      return items.filter((item) => tagsOf(item).length === 0);
    }
    return items.filter((item) =>
      tagsOf(item).some((tag) => tag.isPrimary === isPrimary && values.includes(tag.tagName)),
    );
  },

  moduleTypeFilterFunction: ((items, values) =>
    items.filter((item) => values.includes(Module.getModuleTypeText(item)))) as Rule,

  moduleMoocCourseFilterFunction: fieldRule(ModuleFilterKeys.COURSE_PROVIDER),
  courseFilterFunction: fieldRule(ARTIFACT_FILTER_FACET_KEYS.SOURCE),
  typeFilterFunction: fieldRule(ARTIFACT_FILTER_FACET_KEYS.TYPE),

  chechDateStatus: (item: any, values: any[]): boolean => values.includes(monthOf(item.publishedOn)),

  artefactPublishDateFilterFunction: ((items, values) =>
    items.filter((item) => ModuleFilterFacets.chechDateStatus(item, values))) as Rule,

  /** Models keep the flag as `isCompletedAlready`, plain records as `isCompleted`. */
  checkArtefactStatus(item: any, values: any[]): boolean {
    const isCompleted = Boolean(item.isCompleted ?? item.isCompletedAlready);
    return values.includes(isCompleted ? Module.Status.COMPLETED : Module.Status.STARTED_BUT_NOT_COMPLETED);
  },

  artefactStatusFilterFunction: ((items, values) =>
    items.filter((item) => ModuleFilterFacets.checkArtefactStatus(item, values))) as Rule,

  getFilterKeys(keys: string[]): FilterKeyDefinition[] {
    const { filter } = CurrentLanguage.Language;
    const status = { filterTitle: filter.status, optionsTitle: filter.selectStatus };
    const moduleType = {
      filterTitle: fillTerms(filter.moduleType),
      optionsTitle: fillTerms(filter.selectModuleType),
    };
    return pick(
      [
        {
          value: 0,
          key: ModuleFilterKeys.STATUS,
          ...status,
          options: FilterOptions.STATUS_OPTIONS(),
          onFilter: ModuleFilterFacets.statusFilterFunction,
        },
        {
          value: 1,
          key: ModuleFilterKeys.MODULE_STATUS,
          ...status,
          options: FilterOptions.MODULE_STATUS_OPTIONS(),
          onFilter: ModuleFilterFacets.statusFilterFunction,
        },
        {
          value: 2,
          key: ModuleFilterKeys.SKILL_NAME,
          filterTitle: fillTerms(filter.skillName),
          optionsTitle: fillTerms(filter.selectSkillName),
          options: [],
        },
        {
          value: 3,
          key: ModuleFilterKeys.PUBLISH_DATE,
          filterTitle: filter.enrollmentData,
          optionsTitle: filter.selectEnrollmentData,
          options: FilterOptions.ENROLLMENT_DATE_OPTIONS(),
          onFilter: ModuleFilterFacets.publishDateFilterFunction,
          canSkipSort: true,
        },
        {
          value: 4,
          key: ModuleFilterKeys.MODULE_DUE_DATE,
          filterTitle: fillTerms(filter.moduleDueDate),
          optionsTitle: fillTerms(filter.selectModuleDueDate),
          options: FilterOptions.DUE_DATE_OPTIONS(),
          onFilter: ModuleFilterFacets.moduleDueDateFilterFunction,
          canSkipSort: true,
        },
        {
          value: 5,
          key: ModuleFilterKeys.PRIMARY_TAGS,
          filterTitle: filter.primaryTags,
          optionsTitle: filter.selectPrimaryTags,
          options: [],
          onFilter: (items, values) => ModuleFilterFacets.moduleTagFilterFunction(items, values, true),
        },
        {
          value: 6,
          key: ModuleFilterKeys.SECONDARY_TAGS,
          filterTitle: filter.secondaryTags,
          optionsTitle: filter.selectSecondaryTags,
          options: [],
          onFilter: (items, values) => ModuleFilterFacets.moduleTagFilterFunction(items, values, false),
        },
        {
          value: 7,
          key: ModuleFilterKeys.MODULE_TYPE,
          ...moduleType,
          options: [],
          onFilter: ModuleFilterFacets.moduleTypeFilterFunction,
        },
        {
          value: 8,
          key: ModuleFilterKeys.COURSE_PROVIDER,
          ...moduleType,
          options: [],
          onFilter: ModuleFilterFacets.moduleMoocCourseFilterFunction,
        },
        {
          value: 9,
          key: ARTIFACT_FILTER_FACET_KEYS.PUBLISHED_ON,
          filterTitle: filter.publishedOn,
          optionsTitle: filter.publishedOn,
          options: [],
          onFilter: ModuleFilterFacets.artefactPublishDateFilterFunction,
          canSkipSort: true,
        },
        {
          value: 10,
          key: ARTIFACT_FILTER_FACET_KEYS.SOURCE,
          filterTitle: fillTerms(filter.sources),
          optionsTitle: fillTerms(filter.sources),
          options: [],
          onFilter: ModuleFilterFacets.courseFilterFunction,
        },
        {
          value: 11,
          key: ARTIFACT_FILTER_FACET_KEYS.TYPE,
          filterTitle: fillTerms(filter.artifactTypes),
          optionsTitle: fillTerms(filter.artifactTypes),
          options: [],
          onFilter: ModuleFilterFacets.typeFilterFunction,
        },
        {
          value: 12,
          key: ARTIFACT_FILTER_FACET_KEYS.STATUS,
          ...status,
          options: FilterOptions.ARTEFACT_STATUS_OPTIONS(),
          onFilter: ModuleFilterFacets.artefactStatusFilterFunction,
        },
      ],
      keys,
    );
  },

  getArtefactFilterKeys(keys: (string | { key: string })[]): FilterKeyDefinition[] {
    const { filter } = CurrentLanguage.Language;
    return pick(
      [
        {
          value: 12,
          key: ARTIFACT_FILTER_FACET_KEYS.PROVIDERS,
          filterTitle: filter.providers,
          optionsTitle: filter.selectProviders,
          options: [],
        },
        {
          value: 13,
          key: ARTIFACT_FILTER_FACET_KEYS.TYPES,
          filterTitle: filter.Types,
          optionsTitle: filter.selectArtifactTypes,
          options: [],
        },
        {
          value: 14,
          key: ARTIFACT_FILTER_FACET_KEYS.SKILLS,
          filterTitle: fillTerms(filter.skills),
          optionsTitle: fillTerms(filter.selectSkills),
          options: [],
        },
        {
          value: 15,
          key: ARTIFACT_FILTER_FACET_KEYS.COMPLETED_STATUS,
          filterTitle: filter.completionStatus,
          optionsTitle: filter.selectCompletionStatus,
          options: FilterOptions.ARTEFACT_STATUS(),
        },
      ],
      keys,
    );
  },
};
