import { createContext, type ReactNode, use, useMemo, useState, useSyncExternalStore } from 'react';
import { type Answering, createAnswering } from '../flow/answering';
import { createQuizStore, type QuizRootState, type QuizStore, quizRootInitialState } from './quizStore';
import { revealFlags } from './revealFlags';

interface QuizContext {
  state: QuizRootState;
  dispatch: QuizStore['dispatch'];
  store: QuizStore;
  answering: Answering;
}

const emptyStore: QuizStore = {
  getState: () => quizRootInitialState,
  dispatch: (action) => action,
  subscribe: () => () => undefined,
};

export const QuizV2Context = createContext<QuizContext>({
  state: quizRootInitialState,
  dispatch: emptyStore.dispatch,
  store: emptyStore,
  answering: createAnswering(emptyStore),
});

/** Creates a new store for each quiz that is opened. */
export function QuizV2Provider({ children }: { children: ReactNode }) {
  const [{ store, answering }] = useState(() => {
    const created = createQuizStore();
    return { store: created, answering: createAnswering(created) };
  });
  const state = useSyncExternalStore(store.subscribe, store.getState);
  const value = useMemo(
    () => ({ state, dispatch: store.dispatch, store, answering }),
    [state, store, answering],
  );
  return <QuizV2Context value={value}>{children}</QuizV2Context>;
}

export const useQuizStore = () => use(QuizV2Context);

export const useQuizSettings = () => revealFlags(useQuizStore().state.quizBaseState);
