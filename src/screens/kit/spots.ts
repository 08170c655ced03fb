import type { ComponentRef } from 'react';
import type { View } from 'react-native';

type Shown = ComponentRef<typeof View>;

/** What a tour points at: around the screens, on the home screen, and on an event's page. */
export type Spot =
  'drawerButton' | 'todosButton' | 'tabBar' | 'settingsRow' | 'addEventButton' | 'nonrespondents' | 'addMediaButton';
export interface Frame {
  x: number;
  y: number;
  width: number;
  height: number;
}

const views = new Map<Spot, Shown>();

/** The `ref` of a view that is such a spot. */
export const spot = (name: Spot) => (view: Shown | null) => {
  if (!view) return;
  views.set(name, view);
  return () => void views.delete(name);
};

/** Where it lies in the window; nothing while it isn't shown. */
export const frameOf = (name: Spot) =>
  new Promise<Frame | undefined>((done) => {
    const view = views.get(name);
    if (view) view.measureInWindow((x, y, width, height) => done({ x, y, width, height }));
    else done(undefined);
  });
