import { get } from '@/api/rest';
import { configureStore } from '.';

test('a fresh store holds every key, and a form is written by its path alone', () => {
  const { actions, getState } = configureStore();
  expect(Object.keys(getState())).toHaveLength(195);
  const { event, credentials } = getState();
  actions.change('credentials.email', 'ann@example.com');
  expect(getState().credentials).toEqual({ email: 'ann@example.com', password: '' });
  expect(getState().event).toBe(event);
  actions.reset('credentials.email');
  expect(getState().credentials).toEqual(credentials);
});

test('the server answers', async () => {
  expect((await get('users/me')).status).toBe(401);
});
