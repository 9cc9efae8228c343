import { createContext, type Dispatch, useContext } from 'react';
import type { CustomTodo } from './requests';
import type { TodoAction, TodoState } from './TodoReducer';

interface TodoContextValue {
  state: TodoState;
  dispatch: Dispatch<TodoAction>;
  /** Of the screen that shows the list. */
  navigation: any;
  custom: CustomTodo;
}

/** What the tabs of one to-do list share. */
export const TodoContext = createContext<TodoContextValue | null>(null);

export function useTodoContext(): TodoContextValue {
  const value = useContext(TodoContext);
  if (!value) throw new Error('Only for use inside the to-do list');
  return value;
}
