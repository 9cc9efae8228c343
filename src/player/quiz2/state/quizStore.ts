import { combineReducers, legacy_createStore } from '@reduxjs/toolkit';
import { questionViewInitialState, questionViewSliceReducer } from './questionViewSlice';
import { quizBaseInitialState, quizBaseSliceReducer } from './quizBaseSlice';

export const quizRootInitialState = {
  quizBaseState: quizBaseInitialState,
  questionViewState: questionViewInitialState,
};

export type QuizRootState = typeof quizRootInitialState;

export const quizRootReducer = combineReducers({
  quizBaseState: quizBaseSliceReducer,
  questionViewState: questionViewSliceReducer,
});

export const createQuizStore = () => legacy_createStore(quizRootReducer, quizRootInitialState);

export type QuizStore = Pick<ReturnType<typeof createQuizStore>, 'getState' | 'dispatch' | 'subscribe'>;
