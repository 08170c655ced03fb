import type { ComponentRef } from 'react';
import type { View } from 'react-native';

type MeasurableView = ComponentRef<typeof View>;

/** The views that coach marks point at. */
export type CoachMarkTarget =
  'drawerButton' | 'todosButton' | 'tabBar' | 'settingsRow' | 'addEventButton' | 'nonrespondents' | 'addMediaButton';
export interface Frame {
  x: number;
  y: number;
  width: number;
  height: number;
}

const views = new Map<CoachMarkTarget, MeasurableView>();

/** Returns the `ref` that marks a view as this target. */
export const coachMarkTarget = (name: CoachMarkTarget) => (view: MeasurableView | null) => {
  if (!view) return;
  views.set(name, view);
  return () => void views.delete(name);
};

/** The target's frame in the window, or undefined while it isn't mounted. */
export const measureTarget = (name: CoachMarkTarget) =>
  new Promise<Frame | undefined>((done) => {
    const view = views.get(name);
    if (view) view.measureInWindow((x, y, width, height) => done({ x, y, width, height }));
    else done(undefined);
  });
