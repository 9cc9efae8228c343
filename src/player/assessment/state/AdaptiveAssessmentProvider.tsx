import {
  createContext,
  type ReactNode,
  use,
  useEffect,
  useMemo,
  useState,
  useSyncExternalStore,
} from 'react';
import type { AssessedSkill } from '../records';
import {
  type AssessmentState,
  type AssessmentStore,
  assessmentActions,
  assessmentInitialState,
  createAssessmentStore,
  type ViewTypes,
} from './assessmentState';

interface Assessment {
  state: AssessmentState;
  dispatch: AssessmentStore['dispatch'];
  /** For code that needs every single change, or the newest state without waiting for a render. */
  store: AssessmentStore;
  /** Closes the whole assessment. */
  leave: () => void;
}

const emptyStore: AssessmentStore = {
  getState: () => assessmentInitialState,
  dispatch: (action) => action,
  subscribe: () => () => undefined,
};

export const AdaptiveAssessmentContext = createContext<Assessment>({
  state: assessmentInitialState,
  dispatch: emptyStore.dispatch,
  store: emptyStore,
  leave: () => undefined,
});

/** Creates a new store for each assessment. */
export function AdaptiveAssessmentProvider({ leave, children }: { leave: () => void; children: ReactNode }) {
  const [store] = useState(createAssessmentStore);
  const state = useSyncExternalStore(store.subscribe, store.getState);
  const value = useMemo(() => ({ state, dispatch: store.dispatch, store, leave }), [state, store, leave]);
  return <AdaptiveAssessmentContext value={value}>{children}</AdaptiveAssessmentContext>;
}

export const useAssessmentStore = () => use(AdaptiveAssessmentContext);

export function useAdaptiveAssessment(skillData: AssessedSkill | undefined) {
  const { state, dispatch } = useAssessmentStore();
  useEffect(() => {
    if (skillData) dispatch(assessmentActions.setSkillData(skillData));
  }, [skillData, dispatch]);
  return { state, setView: (view: ViewTypes) => dispatch(assessmentActions.setViewType(view)) };
}
