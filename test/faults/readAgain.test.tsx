// Whoever opens the page again that they have read last still finds it on a slow or dead line.
import { screen } from '@testing-library/react-native';
import { appConfig } from '@/config/appConfig';
import type { RouteKey } from '@/navigation/routes';
import { markGuidesSeen } from '../markGuidesSeen';
import { type FaultApp, openApp, untilQuiet } from './faultTable';

const { standIn } = globalThis;

const follow = async (app: FaultApp, steps: readonly (string | RegExp)[]) => {
  for (const step of steps) {
    // findAllByRole waits for a match and rejects if there is none, so at(-1) has an element to
    // return. The last one is pressed when several share the name.
    await app.user.press((await screen.findAllByRole(/^(button|link|tab)$/, { name: step })).at(-1)!);
    await untilQuiet();
  }
};

// A row without a list starts from the home screen. The last step of a path must be the one that
// opens the page itself, as it alone is repeated offline.
test.each<[page: string, list: RouteKey | undefined, path: (string | RegExp)[], text: string | RegExp]>([
  ['an event with the answers to it', undefined, ['Events', 'List', /^League game: River/], 'Theo Baker'],
  ['an event from the to-do list', undefined, [/^To-Do/, /^Are you coming. League game: River/], 'Theo Baker'],
  ['the comments on a post', 'posts', ['What a comeback!', /^Comments: /], 'I have no voice left.'],
  ['a request to follow, from a notification', undefined, [/^Notifications/, /^Vic Stone/], 'Approve'],
  ['a request to join', 'teamMemberApplications', [/^Pat Quinn/], 'Approve'],
  ['a tournament’s scores', undefined, ['Scores', 'Eastside League'], /^Harbor Hawks/],
  ['a support ticket', 'myTickets', [/^Moving a game/], 'That worked, thank you!'],
])('%s', async (_, list, path, text) => {
  Object.assign(appConfig, { helpDeskApiURL: 'https://desk.example/api/v2', helpDeskCredential: 'c2VjcmV0' });
  standIn.loadDemo();
  await markGuidesSeen();
  const app = await openApp();
  if (list) await app.open(list as 'posts');
  await follow(app, path);
  expect(await screen.findAllByText(text)).not.toHaveLength(0);
  // Leaves the page but stays on the screen before it, from which the last step can be pressed
  // again.
  await app.back();

  const reconnect = standIn.cutLine();
  await follow(app, path.slice(-1));
  // This query doesn't wait: the text must be there as soon as the app is quiet, with the line
  // still cut.
  expect(screen.queryAllByText(text)).not.toHaveLength(0);
  reconnect();
});
