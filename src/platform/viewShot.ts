import type { ComponentRef, RefObject } from 'react';
import type { View } from 'react-native';
import { captureRef } from 'react-native-view-shot';

/** A picture of what the view shows, as a file; an empty text where none could be taken. */
export const capture = (view: RefObject<ComponentRef<typeof View> | null>): Promise<string> =>
  captureRef(view, { format: 'png' }).catch(() => '');
