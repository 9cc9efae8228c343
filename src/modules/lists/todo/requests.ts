import { AppHelper } from '../../../core/AppHelper';
import { readNumeric, readRecords } from '../../../core/lib/readValues';
import { withQuery } from '../../../core/lib/withQuery';
import { getJson } from '../../../core/requests/request';
import { LearnerModule, type LearnerModuleRecord } from '../../../models/module/LearnerModule';
import { getAllProviders } from '../../../models/module/requests';
import type { TodoFilterValue } from './todoFilters';
import { getSortByValueForApi } from './todoSort';

/** Limits a to-do list to the modules of `customTodoSkills`, or leaves these out. */
export interface CustomTodo {
  customtodo?: boolean;
  /** Leaves the skills out, because the dashboard has another list for them. Overrides `customtodo`. */
  hasCustomTodo?: boolean;
  customTodoSkills?: number[];
}

export interface TodoQuery extends CustomTodo {
  limit: number;
  offset: number;
  sortBy: string;
  orderBy?: string;
  searchText?: string;
  /** The chosen values of each filter section, joined by commas. */
  selectedFilterSections?: Record<string, string>;
  /** One of `Module.ModuleTypes`; by default all types are loaded. */
  moduleType?: number;
}

export interface TodoReply {
  pendingModules: LearnerModule[];
  totalCount?: number;
  /** Counts that the reply doesn't contain are undefined. */
  selfPacedModuleCount?: number;
  liveModuleCount?: number;
  moocModuleCount?: number;
  iltModuleCount?: number;
  filteredCount?: number;
  filtersApplicable: TodoFilterValue[];
}

/** What the server sends for a `TodoReply`. */
interface SentTodoReply extends Partial<Omit<TodoReply, 'pendingModules'>> {
  pendingModules?: LearnerModuleRecord[] | null;
}

function customTodoParameters({ customtodo, hasCustomTodo, customTodoSkills }: CustomTodo) {
  if (!customtodo && !hasCustomTodo) return {};
  return { [hasCustomTodo ? 'excludeSkills' : 'forSkills']: (customTodoSkills ?? []).join(',') };
}

export function getTodoPath(query: TodoQuery): string {
  const { limit, offset, sortBy, orderBy, searchText = '', selectedFilterSections, moduleType } = query;
  return withQuery('api/module/getPagedToDoList', {
    limit,
    offset,
    sortBy: getSortByValueForApi(sortBy, orderBy),
    searchText,
    ...selectedFilterSections,
    ...customTodoParameters(query),
    ...(moduleType && { moduleType }),
  });
}

const readCount = (value: unknown) => {
  const count = readNumeric(value);
  return typeof count === 'number' ? count : undefined;
};

/** Loads one page of the modules that the learner still has to finish. Rejects with the failure object. */
export async function fetchTodoListByModuleType(query: TodoQuery): Promise<TodoReply> {
  const user = AppHelper.getAppUser();
  const [reply] = await Promise.all([
    getJson<SentTodoReply | null>(AppHelper.getApiUrl(getTodoPath(query)), {
      userName: user.userName,
      loggingEnabled: user.isLoggingEnabled(),
      logSender: 'MyPendingCourses',
      dbPointer: AppHelper.getDbPointer(),
    }),
    // If the providers can't be loaded, the list is shown without their names.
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
    pendingModules: readRecords(reply?.pendingModules).map((record) => new LearnerModule(record)),
  };
}
