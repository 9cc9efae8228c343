import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Activity } from '../activity/Activity';
import type { ModuleRecord } from './ModuleFields';
import { moduleScreens } from './moduleScreens';
import { ModuleTypes } from './moduleTypes';

const { SELFPACED, LIVE, MOOC, CLASSROOM, ARTIFACT, OJT } = ModuleTypes;

export function getModuleTypesAndNames() {
  const { terms, module } = CurrentLanguage.Language;
  const row = (moduleType: number, plural: string, singular: string, typeIcon: string) => ({
    moduleType,
    pluralTypeName: fillTerms(plural),
    typeName: fillTerms(singular),
    typeIcon,
  });
  return [
    row(SELFPACED, terms.selfPacedModules, terms.selfPacedModule, 'icon-self-paced'),
    row(LIVE, terms.liveModules, terms.liveModule, 'icon-live-interaction'),
    row(MOOC, module.moocTitle, module.moocTitle, 'icon-mooc'),
    row(CLASSROOM, terms.classroomModules, terms.classroomModule, 'icon-whiteboard'),
  ];
}

export function mapModuleTypeToModuleName(moduleType: unknown): string | undefined {
  const { terms } = CurrentLanguage.Language;
  switch (moduleType) {
    case SELFPACED:
      return fillTerms(terms.selfPacedModule);
    case LIVE:
      return fillTerms(terms.liveModule);
    case CLASSROOM:
      return fillTerms(terms.classroomModule);
    default:
      return undefined;
  }
}

/** What to call a module of this kind, as in "MOOC module". */
export function getModuleTextByType(moduleType: unknown): string {
  const { terms, module, ojt } = CurrentLanguage.Language;
  const withNoun = (text: string) => fillTerms(module.kindOfModule, { kind: fillTerms(text) });
  switch (moduleType) {
    case ARTIFACT:
      return withNoun(terms.artefact);
    case MOOC:
      return withNoun(module.moocTitle);
    case OJT:
      return withNoun(ojt.ojtText);
    default:
      return mapModuleTypeToModuleName(moduleType) ?? '';
  }
}

/** The label of a module's kind; a partner's course is labelled with the partner's name. */
export function getModuleTypeText(
  record: Pick<ModuleRecord, 'moduleType' | 'moocCourseProviderName'>,
): string {
  const { terms, filter, ojt } = CurrentLanguage.Language;
  const { moduleType } = record;
  if (typeof moduleType === 'string') return moduleType;
  switch (moduleType) {
    case MOOC:
      return record.moocCourseProviderName || fillTerms(filter.moocTitle);
    case ARTIFACT:
      return fillTerms(terms.artefact);
    case OJT:
      return fillTerms(ojt.ojtText);
    default:
      return mapModuleTypeToModuleName(moduleType) ?? '';
  }
}

export function getModuleBackgroundColorByType(moduleType: unknown): string {
  const { Theme } = CurrentTheme;
  switch (moduleType) {
    case SELFPACED:
      return Theme.SELFPACED_COLOR;
    case LIVE:
      return Theme.LIVE_COLOR;
    case CLASSROOM:
      return Theme.CLASSROOM_COLOR;
    case ARTIFACT:
      return Theme.ARTIFACT_COLOR;
    case OJT:
      return Theme.OJT_COLOR;
    default:
      return Theme.MOOC_COLOR;
  }
}

export function getTabRouteName(moduleType: unknown): string | undefined {
  const { routeNames } = moduleScreens();
  switch (moduleType) {
    case SELFPACED:
      return routeNames.SELF_PACED_MODULE_TAB;
    case LIVE:
      return routeNames.LIVE_MODULE_TAB;
    case CLASSROOM:
      return routeNames.CLASSROOM_MODULE_TAB;
    case MOOC:
      return routeNames.MOOC_MODULE_TAB;
    default:
      return undefined;
  }
}

/** The section of a classroom module under which an activity is listed. */
export function getClassroomModuleActivityMappedTypeName({ mappingType }: { mappingType?: number }): string {
  const { module } = CurrentLanguage.Language;
  const { PRE_MODULE, POST_MODULE, TRAINING_MATERIAL } = Activity.ActivityMappingTypes;
  switch (mappingType) {
    case PRE_MODULE:
      return module.preModuleText;
    case POST_MODULE:
      return module.postModuleText;
    case TRAINING_MATERIAL:
      return module.trainingMaterial;
    default:
      return '';
  }
}
