import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { Module } from '../../models/module/Module';
import type { FilterCategory, FilterCategoryOption } from '../../ui/filters/FilterCategory';

const SKILLS = 0;
const PROVIDERS = 1;

/** The name of the partner that offers the module, or else the module's type. */
const providerOf = (module: Module): string =>
  ((module.isMOOCModule() || module.isSelfPaced()) && module.moocCourseProviderName) ||
  (Module.getModuleTypesAndNames().find(({ moduleType }) => moduleType === module.moduleType)?.typeName ??
    '');

/** One filter option for each value. If modules have different names for a value, the first one counts. */
function optionsOf(pairs: [value: unknown, label: string][]): FilterCategoryOption[] {
  const labels = new Map([...pairs].reverse());
  return [...labels]
    .filter(([, label]) => label)
    .map(([value, label]) => ({ label, value, isSelected: false }))
    .sort((first, second) => first.label.localeCompare(second.label));
}

/** The filters for a search whose results come all at once and are filtered on the device. */
export function plainFilterCategories(modules: Module[]): FilterCategory[] {
  if (modules.length === 0) return [];
  const { terms, filter, module: texts } = CurrentLanguage.Language;
  return [
    {
      key: 'skills',
      value: SKILLS,
      fieldName: fillTerms(terms.skillFull),
      filterGroupTitle: fillTerms(filter.selectSkillType),
      options: optionsOf(modules.map(({ skillId, skillName }) => [skillId, skillName])),
    },
    {
      key: 'providers',
      value: PROVIDERS,
      fieldName: fillTerms(texts.moduleProviders),
      filterGroupTitle: fillTerms(texts.selectModuleProviders),
      options: optionsOf(
        modules.map((module) => {
          const provider = providerOf(module);
          return [provider, provider];
        }),
      ),
    },
  ];
}

const selectedIn = (categories: FilterCategory[], wanted: number): unknown[] =>
  categories
    .filter(({ value }) => value === wanted)
    .flatMap(({ options }) => options.filter(({ isSelected }) => isSelected).map(({ value }) => value));

export function filterPlainly<Item extends Module>(modules: Item[], categories: FilterCategory[]): Item[] {
  const skills = selectedIn(categories, SKILLS);
  const providers = selectedIn(categories, PROVIDERS);
  return modules.filter(
    (module) =>
      (providers.length === 0 || providers.includes(providerOf(module))) &&
      (skills.length === 0 || skills.includes(module.skillId)),
  );
}
