/*
 * Holds the to-do list, built entirely from the inbox and offset list helpers it shares with the
 * notifications. It adds only `CLEAR`, which puts the initial empty list back.
 */
import type { Todo } from '@/api/records';
import { type OffsetList, offsetReducers } from '../kit/offsetList';
import { slice } from '../kit/slice';
import { emptyInbox, inboxActionCreators } from './inboxList';

const initial = () => emptyInbox<Todo>();
const todos = slice('todos', initial, { ...offsetReducers<Todo, OffsetList<Todo>>(), CLEAR: initial });

export { todos as todosSlice };

export const {
  fetch: fetchTodos,
  fetchIfNeeded: fetchTodosIfNeeded,
  refresh: refreshTodos,
  more: fetchMoreTodos,
} = inboxActionCreators(todos, 'todos');
export const clearTodos = () => todos.CLEAR();
