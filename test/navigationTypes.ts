// Checked by the compiler, never run: each of these calls must stay a type error.
import type { Screens } from '@/app/screens';
import type { Navigator, Screen } from '@/navigation/screen';

export function wrongCalls(navigator: Navigator, isPost: boolean) {
  // @ts-expect-error a misspelt route
  void navigator.push('postt', { postId: 1 });
  // @ts-expect-error a misspelt sheet
  void navigator.showBottomModal('PostModall');
  // @ts-expect-error a missing parameter
  void navigator.push('post');
  // @ts-expect-error a parameter of the wrong type
  void navigator.showModal('editEvent', { eventId: '1' });
  // @ts-expect-error a parameter that the screen doesn't take
  void navigator.push('settings', { postId: 1 });
  // @ts-expect-error an overlay without its parameters
  void navigator.showOverlay('EventCoachMarks');
  // @ts-expect-error parameters that fit only one of two routes
  void navigator.push(isPost ? 'post' : 'event', { postId: 1 });
  // @ts-expect-error a route that is no tab
  void navigator.resetTo('settings');
}

// @ts-expect-error a parameter that the route's own `name` would replace
export type WithName = Screen<{ name: string }>;

/** Fails to compile if a row of the screen table needs props that the host doesn't give. */
export const everyRowIsAScreen = (screens: Screens): { [C in keyof Screens]: () => Promise<Screen<never>> } => screens;
