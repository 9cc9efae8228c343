import { createContext, type Dispatch, type RefObject, useContext } from 'react';
import type { Navigation } from '../../../core/Navigation';
import type { CustomTodo } from './requests';
import type { TodoAction, TodoState } from './TodoReducer';

interface TodoContextValue {
  state: TodoState;
  dispatch: Dispatch<TodoAction>;
  /** Belongs to the screen that contains the list, not to one of its tabs. */
  navigation: Navigation;
  custom: CustomTodo;
  /**
   * Whether an empty tab may switch to one with modules. It does so once after the list was opened, searched
   * or filtered. A tab that the learner chooses themselves stays open, even if it is empty.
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
