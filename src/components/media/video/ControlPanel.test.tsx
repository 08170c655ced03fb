/*
 * Checks how dragging the seek bar drives the player, by sending touch events to the rendered
 * panel and comparing the handler calls in order. The handlers write to one shared list, which
 * `draw` empties before each render. `draw` also has to send a layout event, since a bar without a
 * width can't turn movement into a position.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ControlPanel } from './ControlPanel';

const calls: string[] = [];
/**
 * Records a call as text, such as "scrubbing true". Without a value the trailing space is trimmed,
 * leaving "pause".
 */
const call = (name: string) => (value?: number | boolean) => void calls.push([name, value].flat().join(' ').trim());
const handlers = {
  handlePlay: call('play'),
  handlePause: call('pause'),
  handleReplay: call('replay'),
  toggleScrubbing: call('scrubbing'),
  handleSeek: (percent: number) => call('seek')(Math.round(percent)),
};
const at = (pageX: number) => ({ nativeEvent: { pageX, pageY: 0 } });

async function draw() {
  calls.length = 0;
  await render(
    <ControlPanel isPlaying={false} isEnd={false} showControls currentTime={300} duration={600} {...handlers} />,
  );
  const bar = screen.getByLabelText('Position in the video');
  // At a width of 330, a movement of 33 points is a tenth of the video.
  await fireEvent(bar, 'layout', { nativeEvent: { layout: { width: 330 } } });
  return bar;
}

test('a drag pauses, seeks to where it ended and plays on', async () => {
  const bar = await draw();
  await fireEvent(bar, 'responderGrant', at(200));
  await fireEvent(bar, 'responderMove', at(250));
  await fireEvent(bar, 'responderRelease', at(233));
  // The video is at 300 of 600, so the drag starts at 0.5. From 200 to 233 adds 33 / 330 = 0.1,
  // hence 60. The move to 250 causes no seek of its own.
  expect(calls).toEqual(['pause', 'scrubbing true', 'seek 60', 'play', 'scrubbing false']);
});

test('a touch without a movement seeks to the place that was playing', async () => {
  const bar = await draw();
  await fireEvent(bar, 'responderGrant', at(20));
  await fireEvent(bar, 'responderRelease', at(20));
  // Position 20 is near the bar's left end, but only movement counts, so the result stays at 300 /
  // 600.
  expect(calls).toContain('seek 50');
});

test('a touch that the phone takes away ends the drag and seeks nowhere', async () => {
  const bar = await draw();
  await fireEvent(bar, 'responderGrant', at(200));
  await fireEvent(bar, 'responderMove', at(300));
  await fireEvent(bar, 'responderTerminate', at(300));
  expect(calls).toEqual(['pause', 'scrubbing true', 'play', 'scrubbing false']);
  // The move to 300 had put the bar at about 482 seconds; cancelling returns it to the playing
  // time.
  expect(bar).toHaveAccessibilityValue({ now: 300 });
});
