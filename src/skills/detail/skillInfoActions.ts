export const MODULES_LOAD = 'modulesLoad';
export const APPLY_FILTER = 'applyFilter';
export const RESET_FILTER = 'resetFilter';
export const SORT_BY = 'sortBy';
export const SET_LOADING_STATE = 'SetLoadingState';
