/*
 * Checks the layer functions on plain data, and then how a swipe in React Navigation's state is
 * carried back into the layers. Most cases reduce a state to the keys on its path and compare
 * those. The sample states are shared between cases, which works because the functions return new
 * objects instead of changing their input.
 */
import type { NavigationState } from '@react-navigation/native';
import * as change from './layers';
import { afterSwipe, navigationState } from './navigationState';

interface Entry extends change.StackEntry {}
type State = change.Layers<Entry>;
const at = (key: string): Entry => ({ key, component: key, route: { name: key } });
const tab = (name: string) => ({ key: `tab ${name}`, name, screens: [at(name)] });
const start: State = { tabs: [tab('feed'), tab('events')], tab: 0, modals: [] };
const modal = (layers: State, key: string) => change.showModal(layers, at(key), {});
const push = (layers: State, from: string, ...keys: string[]) => change.push(layers, from, ...keys.map(at));
const path = (layers: State) => change.pathOf(layers).map(({ key }) => key);

const deep = push(start, 'feed', 'post', 'event');
/**
 * The first modal holds form and place, the second only help, so the path is feed, post, event,
 * form, place, help.
 */
const stacked = modal(push(modal(deep, 'form'), 'form', 'place'), 'help');

// The states are computed while the table is built, before a test runs. In the second row, event
// is on top of post, so `pop` returns the layers as they were.
test.each<[what: string, after: State, way: string[]]>([
  ['back leaves a tab’s first screen', change.pop(start, 'feed'), ['feed']],
  ['a covered screen doesn’t close the one over it', change.pop(deep, 'post'), ['feed', 'post', 'event']],
  [
    'a push lands where its opener stands',
    push(stacked, 'form', 'map'),
    ['feed', 'post', 'event', 'form', 'place', 'map', 'help'],
  ],
  ['from a screen that has gone, on what is in view', push(start, 'gone', 'post'), ['feed', 'post']],
  ['a modal goes with its last screen', change.pop(modal(deep, 'form'), 'form'), ['feed', 'post', 'event']],
  ['a modal below another goes alone', change.dismiss(stacked, 'place'), ['feed', 'post', 'event', 'help']],
  ['back to a screen takes what lies over it', change.popTo(stacked, 'post'), ['feed', 'post']],
  ['back to a screen amid a modal', change.popTo(stacked, 'form'), ['feed', 'post', 'event', 'form']],
  ['a tab opens at its first screen', change.showTab(deep, 'events'), ['events']],
  ['the tab in view goes back to its first screen', change.showTab(deep, 'feed'), ['feed']],
  ['a tab that was left begins anew', change.showTab(change.showTab(deep, 'events'), 'feed'), ['feed']],
  ['no such tab', change.showTab(deep, 'scores'), ['feed', 'post', 'event']],
])('%s', (_, after, way) => expect(path(after)).toEqual(way));

test('a modal dismissed below another leaves the phone’s screens only with that one', () => {
  // Help, at index 1, is the last modal not closing, so the slice up to 2 keeps the form's modal,
  // marked as closing.
  const waiting = change.dismiss(stacked, 'form');
  expect(waiting.modals).toHaveLength(2);
  // Now both are closing: no index is found, and -1 + 1 leaves an empty list.
  expect(change.dismiss(waiting, 'help').modals).toEqual([]);
});

test('what a finger swipes away leaves the layers; what stands beside it stays the same', () => {
  const state = navigationState(stacked);
  // Only the routes are replaced; the other fields, `index` among them, stay as they were.
  const without = (routes: NavigationState['routes']) => ({ ...state, routes }) as NavigationState;
  // It has to be the same object, since `syncFromContainer` takes that as a sign that nothing was
  // swiped.
  expect(afterSwipe(stacked, state)).toBe(stacked);
  expect(path(afterSwipe(stacked, without(state.routes.slice(0, -1))))).toEqual(path(change.dismiss(stacked, 'help')));
  const [base, form, help] = state.routes;
  // Swipes place away inside the form's modal while help stays above it.
  const place = { ...form!, state: { ...form!.state!, routes: form!.state!.routes.slice(0, 1) } };
  const after = afterSwipe(stacked, without([base!, place, help!] as NavigationState['routes']));
  expect(path(after)).toEqual(['feed', 'post', 'event', 'form', 'help']);
  expect(after.tabs[0]).toBe(stacked.tabs[0]);
});
