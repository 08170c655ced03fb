/*
 * Checks which ad a place shows, its own or the network's, with `NetworkBanner` replaced by a mock
 * that records its props. `drawPlace` takes a place through the ad server's answer and a return to
 * the page, and the tests then read the last props or call the callbacks in them as the network
 * would.
 */
import { act, screen } from '@testing-library/react-native';
import { appConfig } from '@/config/appConfig';
import { FocusContext } from '@/navigation/focus';
import { NetworkBanner } from '@/platform/NetworkBanner';
import { adsSlice } from '@/store/ads/ads';
import { createEmitter } from '@/utils/observable';
import { renderComponent } from '../../../../test/renderComponent';
import { AdBanner, BalloonBanner, MediumRectangle, UpcomingBanner } from './adViews';

jest.mock('@/platform/NetworkBanner', () => ({ NetworkBanner: jest.fn() }));
const network = jest.mocked(NetworkBanner);
const lastProps = () => network.mock.lastCall![0];
// The reset also drops the real implementation that the last test puts behind the mock.
beforeEach(() => void network.mockReset().mockReturnValue(null));
// Puts back the replaced config property and the `console.info` spy.
afterEach(() => jest.restoreAllMocks());

/**
 * The order matters: the place is drawn first, then the answer arrives, and only the focus event
 * lets `useAd` give it out. With the default `null` the answer holds no ad, so the network is
 * asked.
 */
async function drawPlace(View: typeof AdBanner, decision: object | null = null) {
  const focus = createEmitter();
  const { dispatch } = await renderComponent(
    <FocusContext value={({ onFocus }) => focus.subscribe(() => onFocus?.())}>
      <View place="eventsBanner" margin={{ top: 8 }} />
    </FocusContext>,
  );
  await act(async () => dispatch(adsSlice.LOAD_SUCCESS({ data: { decisions: { eventsBanner: decision as never } } })));
  expect(network).not.toHaveBeenCalled(); // the ad server comes first, and its late answer moves nothing that is in view
  expect(screen.queryByRole('link')).toBeNull();
  await act(async () => focus.emit());
}

test.each([
  ['banner', AdBanner, 320, 50],
  ['mediumRectangle', MediumRectangle, 300, 250],
  ['smartBanner', BalloonBanner, 300, 50],
  ['150x120', UpcomingBanner, 150, 120],
])('an empty place asks the network for a "%s", and collapses while it has none', async (size, View, width, height) => {
  // The expected id is the one for iOS, so the tests have to run with that platform.
  jest.replaceProperty(appConfig, 'AD_UNIT_ID_ADMOB_BANNER', { ios: 'pub/1', android: 'pub/2' });
  await drawPlace(View);
  const style = { width, height, marginTop: 8 };
  expect(lastProps()).toMatchObject({ size, unitId: 'pub/1', style });
  await act(async () => lastProps().onFailed());
  // `toEqual` also proves that the size and margin are gone, which `toMatchObject` would let pass.
  expect(lastProps().style).toEqual({ display: 'none' });
  await act(async () => lastProps().onLoaded());
  expect(lastProps().style).toMatchObject(style);
});

test('a place with an ad of the ad server leaves the network alone', async () => {
  await drawPlace(AdBanner, {
    impressionUrl: 'data:,',
    contents: [{ data: { imageUrl: 'https://ads.example/a.png' } }],
  });
  expect(screen.getByRole('link')).toBeOnTheScreen();
  expect(network).not.toHaveBeenCalled();
});

test('without a network the place collapses, and the log says so once', async () => {
  const info = jest.spyOn(console, 'info').mockImplementation();
  // The real component runs behind the mock here, so it has to report the failure itself, while
  // its props can still be read.
  network.mockImplementation(jest.requireActual('@/platform/NetworkBanner').NetworkBanner);
  await drawPlace(AdBanner);
  expect(lastProps().style).toEqual({ display: 'none' });
  expect(info.mock.calls).toEqual([[expect.stringContaining('Network banners: off')]]);
});
