import { createContext, type Dispatch, type RefObject, useContext } from 'react';
import type { Navigation } from '../../../core/Navigation';
import type { CustomTodo } from './requests';
import type { TodoAction, TodoState } from './TodoReducer';

interface TodoContextValue {
  state: TodoState;
  dispatch: Dispatch<TodoAction>;
  /** Of the screen that shows the list. */
  navigation: Navigation;
  custom: CustomTodo;
  /**
   * Whether an empty tab gives way to one with modules. It does so once after the list was opened, searched or
   * filtered; a tab that the learner then chooses stays, empty or not.
   */
  mayMoveOn: RefObject<boolean>;
}

/** What the tabs of one to-do list share. */
export const TodoContext = createContext<TodoContextValue | null>(null);

export function useTodoContext(): TodoContextValue {
  const value = useContext(TodoContext);
  if (!value) throw new Error('Only for use inside the to-do list');
  return value;
}
