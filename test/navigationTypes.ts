// Checked by the compiler, never run: each of these calls must stay a type error.
import type { Navigator } from '@/navigation/screen';

export function wrongCalls(navigator: Navigator) {
  // @ts-expect-error a misspelt route
  void navigator.push('postt', { postId: 1 });
  // @ts-expect-error a misspelt component
  void navigator.push({ name: 'post', component: 'Postt' }, { postId: 1 });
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
}
