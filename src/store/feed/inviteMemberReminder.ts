/*
 * Keeps a single boolean, false at the start, which the hint pair switches through three actions.
 */
import { hint } from '../kit/hint';
import { slice } from '../kit/slice';

/** Whether the home screen may suggest inviting members. */
const initial = () => false as boolean;
const reminder = slice('inviteMemberReminder', initial, {
  SHOW_INVITE_MEMBER_REMINDER: () => true,
  HIDE_INVITE_MEMBER_REMINDER: () => false,
  // Closing leaves the same state as hiding, but stays a separate action because hint takes one
  // for each.
  SET_SHOWN_INVITE_MEMBER_REMINDER: () => false,
});

export { reminder as inviteMemberReminderSlice };

export const [getShowInviteMembetReminderWidget, setShowInviteMembetReminderWidget] = hint(
  'isShownInviteMemberWidget',
  {
    show: reminder.SHOW_INVITE_MEMBER_REMINDER,
    hide: reminder.HIDE_INVITE_MEMBER_REMINDER,
    close: reminder.SET_SHOWN_INVITE_MEMBER_REMINDER,
  },
);
