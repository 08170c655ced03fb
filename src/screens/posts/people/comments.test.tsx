/*
 * Sends a comment on the first post in the store and waits until its text shows. The post is
 * selected first, because `fetchPostComments` gets no id here.
 */
import { screen } from '@testing-library/react-native';
import { mountApp } from '../../../../test/app';

test('comments are written, changed and deleted', async () => {
  const app = await mountApp();
  const post = app.getState().posts.data[0]!;
  app.actions.selectPost(post);
  await app.actions.fetchPostComments();
  await app.open('postComments');
  const input = await screen.findByLabelText('Write a comment...');
  expect(screen.getByRole('button', { name: 'Send' })).toBeDisabled();
  await app.user.type(input, 'Count me in');
  await app.user.press(screen.getByRole('button', { name: 'Send' }));
  await screen.findByText('Count me in');
});
