import type { ScreenInstance } from './screenInstance';

/** Whether the screen has a form, be it a menu or what only shows a record. */
export const hasForm = ({ form }: ScreenInstance) => form.keys.length > 0;

/** Whether the screen has a form to fill in. No other can be gone on with over its fields. */
export const hasFormInUse = (screen: ScreenInstance) =>
  hasForm(screen) && !screen.form.isIdle && !screen.form.isReadOnly;

/** Whether the screen has a form that its user can go on with after a back button or a swipe. */
export const hasFormToKeep = (screen: ScreenInstance) =>
  hasForm(screen) &&
  !screen.form.isReadOnly &&
  !screen.form.isDroppedOnBack &&
  (!screen.form.isIdle || screen.form.picks.size > 0);
