/*
 * Checks that a team name of 200 letters without a space, which offers no place to wrap, leaves
 * the title's font above size 10.
 */
import { screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { mountApp } from '../../test/app';

test('a title of one endless word stays large enough to read', async () => {
  const { store } = globalThis.standIn;
  const name = 'W'.repeat(200);
  store.update('teams', store.rows('teams')[0]!, { name });
  await mountApp();
  const title = await screen.findByRole('heading', { name });
  expect(StyleSheet.flatten(title.props.style).fontSize).toBeGreaterThan(10);
});
