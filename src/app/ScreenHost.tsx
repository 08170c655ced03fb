/*
 * Joins one screen instance to the host that holds the app's layers. On the first render it
 * creates a navigator, a form host, a picker host and a focus subscription for the instance, then
 * hands them down through contexts or props. `LoadedScreen` sits innermost, so the screen's hooks
 * find all of these.
 */
import { useState } from 'react';
import { FieldHostContext } from '@/components/fields/FieldHost';
import { PickerHostContext } from '@/components/media/PickerHost';
import { ScreenLoaderContext } from '@/navigation/Embedded';
import { FocusContext, type FocusHandlers } from '@/navigation/focus';
import { FormHostContext } from '@/navigation/useOwnForm';
import { TopBarContext } from '@/navigation/useTopBar';
import { VisibilityContext } from '@/store/kit/hooks';
import { CoverableForm } from './CoverableForm';
import type { HostState } from './host/createHost';
import { createFormHost } from './host/formHost';
import { useHost } from './host/HostContext';
import { topOf } from './host/layers';
import { createNavigator } from './host/navigator';
import { createPickerHost } from './host/pickerHost';
import type { ScreenInstance } from './host/screenInstance';
import { useVisibility } from './host/useVisibility';
import { LoadedScreen } from './LoadedScreen';
import { preloadScreen } from './loadScreen';

/**
 * Shared by all screen hosts, so the context value stays the same object and renders don't disturb
 * its readers.
 */
const screenLoader = { Screen: LoadedScreen, load: preloadScreen };

/** Renders a screen instance with its props and the contexts that its hooks need. */
export function ScreenHost({ screen }: { screen: ScreenInstance }) {
  const host = useHost();
  // Made once, like the other values kept in state here, and bound to the first `screen`. Another
  // instance therefore needs a new mount, not just a new prop.
  const [navigator] = useState(() => createNavigator(host, screen));
  const visibility = useVisibility(host, screen);
  // The outer arrow is the state initializer; the inner function is the value that is kept. It
  // calls `onFocus` at once if the screen is already in view, then returns the result of
  // `host.watch`.
  const [onFocusChange] = useState(() => ({ onFocus, onBlur, onOverlaysClosed }: FocusHandlers) => {
    // Overlays don't count here: a screen under one is still in view.
    const isInView = ({ layers, isDrawerOpen }: HostState) => topOf(layers) === screen && !isDrawerOpen;
    if (isInView(host.get())) onFocus?.();
    return host.watch((before, after) => {
      if (!isInView(before) && isInView(after)) onFocus?.();
      else if (isInView(after) && before.overlays.length && !after.overlays.length) onOverlaysClosed?.();
      // Not part of the chain above, as an overlay blurs a screen that stays in view. Going from 0
      // overlays to 1, or from 1 to 2, calls `onBlur`; from 2 to 1 calls nothing; from 1 to 0
      // calls `onOverlaysClosed`, not `onFocus`.
      if (isInView(before) && (!isInView(after) || after.overlays.length > before.overlays.length)) onBlur?.();
    });
  });
  const [formHost] = useState(() => createFormHost(host, screen));
  const [pickerHost] = useState(() => createPickerHost(host, screen));
  const { component, route } = screen;
  const { actions, getState } = host.store;
  return (
    <TopBarContext value={screen.bar}>
      <VisibilityContext value={visibility}>
        <FocusContext value={onFocusChange}>
          <ScreenLoaderContext value={screenLoader}>
            <FormHostContext value={formHost}>
              <PickerHostContext value={pickerHost}>
                <FieldHostContext value={formHost}>
                  <CoverableForm cover={screen.cover}>
                    <LoadedScreen {...{ component, route, navigator, actions, getState }} />
                  </CoverableForm>
                </FieldHostContext>
              </PickerHostContext>
            </FormHostContext>
          </ScreenLoaderContext>
        </FocusContext>
      </VisibilityContext>
    </TopBarContext>
  );
}
