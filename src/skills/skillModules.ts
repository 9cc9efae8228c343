import { AppHelper } from '../core/AppHelper';
import { readRecords } from '../core/lib/readValues';
import type { Navigation } from '../core/Navigation';
import { OfflineHelper } from '../core/offline/OfflineHelper';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { LiveClassHelper } from '../live/LiveClassHelper';
import { LearnerModule, type LearnerModuleRecord } from '../models/module/LearnerModule';
import { getAllProviders } from '../models/module/requests';
import { navigateToModule, navigateToModuleDetailsView } from '../shell/navigation/NavigationHelper';
import { getSkillDetailsSummaryForLearner } from './skillRequests';

export interface ModuleSection<Item = LearnerModule> {
  /** Empty if the modules are not grouped. */
  title: string;
  data: Item[];
}

/** The learner's modules of a skill, with their attendance. `sortOrder` is a key such as "dueDate". */
export async function fetchSkillModules(
  skillId: number | string,
  sortOrder?: string,
): Promise<LearnerModule[]> {
  const [reply] = await Promise.all([
    getSkillDetailsSummaryForLearner(skillId, sortOrder),
    getAllProviders().catch(() => []),
  ]);
  if (!Array.isArray(reply)) throw new Error('No list of modules');
  const modules = readRecords<LearnerModuleRecord>(reply).map((record) => new LearnerModule(record));
  await LiveClassHelper.fetchLiveSessionDetails(modules.filter((module) => module.isLiveModule()));
  return modules;
}

/** Groups the modules; sections come in the order of their first module. */
export function groupModules<Item>(modules: Item[], keyOf: (module: Item) => string): ModuleSection<Item>[] {
  const sections = new Map<string, Item[]>();
  for (const module of modules) {
    const title = keyOf(module);
    sections.set(title, [...(sections.get(title) ?? []), module]);
  }
  return [...sections].map(([title, data]) => ({ title, data }));
}

/** The heading for a module: its partner's name, or the organisation's word for its type. */
function kindOf(module: LearnerModule): string {
  const isOfPartner = module.isMOOCModule() || module.isSelfPaced();
  if (isOfPartner && module.moocCourseProviderName) return module.moocCourseProviderName;
  return module.isMOOCModule() ? 'MOOC' : LearnerModule.getModuleTypeText(module);
}

/** Modules grouped by kind if the organisation wants that, otherwise each after those that it requires. */
export function toModuleSections(modules: LearnerModule[]): ModuleSection[] {
  for (const module of modules) module.setAllLearnerModules(modules);
  if (ApplicationSettingsHelper.isGroupByModuleForSkillEnabled()) return groupModules(modules, kindOf);
  return [{ title: '', data: LearnerModule.reorderModules(modules) }];
}

/** The ids of the modules that the learner has downloaded to this device. */
export async function fetchOfflineModuleIds(): Promise<number[]> {
  if (!OfflineHelper.isOfflineAllowed()) return [];
  const copies = await OfflineHelper.retrieveModuleDataForUser(AppHelper.getAppUser().userName);
  return copies.map(({ moduleId }) => Number(moduleId));
}

interface OpenSkillModuleOptions {
  module: LearnerModule;
  navigation: Navigation;
  /** Opens the page about the module instead of the module itself. */
  toDetails: boolean;
  /** Called when the learner comes back from the module: they may have downloaded or deleted it there. */
  onGoBack: () => void;
}

export function openSkillModule({ module, navigation, toDetails, onGoBack }: OpenSkillModuleOptions) {
  if (toDetails) navigateToModuleDetailsView({ moduleData: module, navigationProps: navigation });
  else navigateToModule({ moduleDetails: module, navigationProps: navigation, onGoBack });
}
