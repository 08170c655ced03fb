/*
 * Checks that `useInView` reports on a view that is mounted late, with no scroll event from the
 * test.
 */
import { render, waitFor } from '@testing-library/react-native';
import { type ComponentRef, useRef } from 'react';
import { View } from 'react-native';
import { measureViews } from '../../../test/measureViews';
import { InViewProvider, useInView } from './InViewProvider';

function Watched({ report }: { report: (isSeen: boolean) => void }) {
  const frame = useRef<ComponentRef<typeof View>>(null);
  useInView(frame, report);
  return <View ref={frame} />;
}

test('what appears after its list has come to rest is found in view without a scroll', async () => {
  // Comes before drawing, since `useInView` reports nothing until both the view and its provider
  // have been measured.
  measureViews();
  const report = jest.fn();
  const draw = (isThere: boolean) => <InViewProvider>{() => isThere && <Watched report={report} />}</InViewProvider>;
  const { rerender } = await render(draw(false));
  // Mounting subscribes to the provider, and that alone starts the idle timer again.
  await rerender(draw(true));
  // The timer and the measuring both finish later, so the report has to be waited for.
  await waitFor(() => expect(report).toHaveBeenCalledWith(true));
});
