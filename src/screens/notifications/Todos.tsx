/*
 * Lists the to-dos in the store and opens the tapped one through openDestination. Unlike a
 * notification, a to-do is not marked as read, so only its origin is passed on.
 */
import { List } from '@/components/lists/List';
import { LinkRow } from '@/components/rows/Row';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { openDestination } from './openDestination';

export const Todos: Screen = (screen) => {
  const { actions } = screen;
  const todos = useStore((state) => state.todos);
  return (
    <List
      of={todos}
      rows={todos.data}
      row={(todo) => (
        <LinkRow label={{ text: todo.content }} onPress={() => openDestination(screen, todo, { from: 'Todos' })} />
      )}
      empty={{ title: 'emptyTodosTitle' }}
      onRefresh={actions.refreshTodos}
      onEnd={actions.fetchMoreTodos}
    />
  );
};
