import type { ComponentRef, RefObject } from 'react';
import type { View } from 'react-native';
import { captureRef } from 'react-native-view-shot';

/** A screenshot of the view as a file, or an empty string if it failed. */
export const capture = (view: RefObject<ComponentRef<typeof View> | null>): Promise<string> =>
  captureRef(view, { format: 'png' }).catch(() => '');
