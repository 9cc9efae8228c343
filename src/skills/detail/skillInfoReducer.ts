import type { LearnerModule } from '../../models/module/LearnerModule';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { ModuleFilterKeys } from '../../ui/filters/filterKeys';
import { ModuleFilterHelper } from '../../ui/filters/ModuleFilterHelper';
import { SORT_ORDER_TYPES, type SortOrder } from '../../ui/filters/sortKeys';
import { LoadingState } from '../../ui/lists/LoadingState';
import { APPLY_FILTER, MODULES_LOAD, RESET_FILTER, SET_LOADING_STATE, SORT_BY } from './skillInfoActions';

/** The fields by which a skill's modules can be filtered. */
export const sortKeys: string[] = [
  ModuleFilterKeys.MODULE_STATUS,
  ModuleFilterKeys.PRIMARY_TAGS,
  ModuleFilterKeys.SECONDARY_TAGS,
  ModuleFilterKeys.PUBLISH_DATE,
  ModuleFilterKeys.MODULE_DUE_DATE,
  ModuleFilterKeys.MODULE_TYPE,
];

interface SkillInfoState {
  loadingState: LoadingState;
  /** The modules that pass the filter. */
  skillModules: LearnerModule[];
  /** All modules, before the filter. */
  filterModules: LearnerModule[];
  filterCategories: FilterCategory[];
  /** Empty until the learner sorts. */
  sortBy: string;
  order?: SortOrder;
}

interface Filtered {
  filterCategories: FilterCategory[];
  skillModules: LearnerModule[];
}

type SkillInfoAction =
  | { type: typeof MODULES_LOAD; payload: LearnerModule[] }
  | { type: typeof APPLY_FILTER | typeof RESET_FILTER; payload: Filtered }
  | { type: typeof SORT_BY; payload: { toSortBy: string; toOrder?: SortOrder } }
  | { type: typeof SET_LOADING_STATE };

export const initialSkillInfo: SkillInfoState = {
  loadingState: LoadingState.FETCHING,
  skillModules: [],
  filterModules: [],
  filterCategories: [],
  sortBy: '',
  order: SORT_ORDER_TYPES.ASCENDING,
};

export function skillInfoReducer(state: SkillInfoState, action: SkillInfoAction): SkillInfoState {
  const { FETCHING, FETCHED_AND_AVAILABLE, FETCHED_BUT_EMPTY } = LoadingState;
  switch (action.type) {
    case MODULES_LOAD:
      return {
        ...state,
        filterCategories: ModuleFilterHelper.getFilterOptionsFromModules(action.payload, sortKeys),
        skillModules: action.payload,
        filterModules: action.payload,
        loadingState: action.payload.length > 0 ? FETCHED_AND_AVAILABLE : FETCHED_BUT_EMPTY,
      };
    case APPLY_FILTER:
    case RESET_FILTER:
      return { ...state, ...action.payload };
    case SORT_BY: {
      const { toSortBy, toOrder } = action.payload;
      return { ...state, sortBy: toSortBy, order: toOrder, loadingState: FETCHING };
    }
    case SET_LOADING_STATE:
      return { ...state, loadingState: FETCHING };
    default:
      return state;
  }
}
