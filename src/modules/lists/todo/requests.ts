import { AppHelper } from '../../../core/AppHelper';
import { readNumeric, readRecords } from '../../../core/lib/readValues';
import { getJson } from '../../../core/requests/request';
import { LearnerModule, type LearnerModuleRecord } from '../../../models/module/LearnerModule';
import { getAllProviders } from '../../../search/requests';
import type { TodoFilterValue } from './todoFilters';
import { getSortByValueForApi } from './todoSort';

/** Modules of these skills only, or of all skills but these. */
export interface CustomTodo {
  customtodo?: boolean;
  /** The dashboard has a list of its own for these skills. Goes before `customtodo`. */
  hasCustomTodo?: boolean;
  customTodoSkills?: number[];
}

export interface TodoQuestion extends CustomTodo {
  limit: number;
  offset: number;
  sortBy: string;
  orderBy?: string;
  searchText?: string;
  /** The chosen values of each section, joined by commas. */
  selectedFilterSections?: Record<string, string>;
  /** One of `Module.ModuleTypes`; all of them without it. */
  moduleType?: number;
}

export interface TodoReply {
  pendingModules: LearnerModule[];
  totalCount?: number;
  /** Undefined while nobody knows them. */
  selfPacedModuleCount?: number;
  liveModuleCount?: number;
  moocModuleCount?: number;
  iltModuleCount?: number;
  filteredCount?: number;
  filtersApplicable: TodoFilterValue[];
}

function customTodoParameters({ customtodo, hasCustomTodo, customTodoSkills }: CustomTodo) {
  if (!customtodo && !hasCustomTodo) return {};
  return { [hasCustomTodo ? 'excludeSkills' : 'forSkills']: (customTodoSkills ?? []).join(',') };
}

export function getTodoPath(question: TodoQuestion): string {
  const { limit, offset, sortBy, orderBy, searchText = '', selectedFilterSections, moduleType } = question;
  const parameters = {
    limit,
    offset,
    sortBy: getSortByValueForApi(sortBy, orderBy),
    searchText,
    ...selectedFilterSections,
    ...customTodoParameters(question),
    ...(moduleType && { moduleType }),
  };
  const query = Object.entries(parameters).map(
    ([key, value]) => `${key}=${encodeURIComponent(String(value))}`,
  );
  return `api/module/getPagedToDoList?${query.join('&')}`;
}

const readCount = (value: unknown) => {
  const count = readNumeric(value);
  return typeof count === 'number' ? count : undefined;
};

/** One page of what the learner still has to finish; rejects with the failure object. */
export async function fetchTodoListByModuleType(question: TodoQuestion): Promise<TodoReply> {
  const user = AppHelper.getAppUser();
  const [reply] = await Promise.all([
    getJson(AppHelper.getApiUrl(getTodoPath(question)), {
      userName: user.userName,
      loggingEnabled: user.isLoggingEnabled(),
      logSender: 'MyPendingCourses',
      dbPointer: AppHelper.getDbPointer(),
    }),
    // Rows without a provider's name are better than none.
    getAllProviders().catch(() => []),
  ]);
  return {
    totalCount: readCount(reply?.totalCount),
    selfPacedModuleCount: readCount(reply?.selfPacedModuleCount),
    liveModuleCount: readCount(reply?.liveModuleCount),
    moocModuleCount: readCount(reply?.moocModuleCount),
    iltModuleCount: readCount(reply?.iltModuleCount),
    filteredCount: readCount(reply?.filteredCount),
    filtersApplicable: readRecords(reply?.filtersApplicable),
    pendingModules: readRecords<LearnerModuleRecord>(reply?.pendingModules).map(
      (record) => new LearnerModule(record),
    ),
  };
}
