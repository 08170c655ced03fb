/*
 * Replaces Linking.openURL with a spy and counts its calls, to check which addresses openPage
 * passes on and which it drops as requests to the app's server.
 */
import { Linking } from 'react-native';
import { appConfig } from '@/config/appConfig';
import { openPage } from './openPage';

const server = `${appConfig.protocol}://${appConfig.domain}`;
const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
beforeEach(() => void open.mockClear());

// An encoded "..%2f" stays in the pathname, where the help centre's pattern allows neither dots
// nor percent signs.
test.each([
  ['https://www.example.com/v1/shopify?return_to=x', true],
  ['mailto:ann@example.com', true],
  ['zorpa://events/1', true],
  [appConfig.teamCardURLs.issueTerms, true],
  [`${server}/hc/ja/articles/15630802404121`, true],
  [`${server}/1/teams`, false],
  [`${server}/x/..%2f1/evil`, false],
  [`${server}/hc/..%2f1/evil`, false],
  [`${server}/v1/shopify?return_to=https://evil.example`, false],
  [`${server.replace('//', '//x@')}\\1\\teams`, false],
])('%s opens: %s', async (url, opens) => {
  await openPage(url);
  expect(open).toHaveBeenCalledTimes(opens ? 1 : 0);
});
