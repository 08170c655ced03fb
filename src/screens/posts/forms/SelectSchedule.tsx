/*
 * Three screens pick dates with the same `DatePicks` and the same `schedule.dates` in the store:
 * for a new vote, for more dates in a stored one, and to replace one date. They differ in how many
 * dates they need: at least two, at least one, or exactly one. As they share that state, each
 * empties it at its start, through `prepare` or the `fill` of `useStoredChoice`.
 */
import { useEffect } from 'react';
import { showSnackbar } from '@/components/feedback/snackbar';
import type { ScreenProps } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { DatePicks } from './DatePicks';
import { emptyPostForm } from './emptyPostForm';
import { POST_FORM_KEYS } from './PostForm';
import { useStoredChoice } from './useStoredChoice';

/** Picks the dates of a new schedule vote. */
export function SelectSchedule({ navigator }: ScreenProps) {
  useOwnForm(POST_FORM_KEYS);
  // One date is no choice, so until there are two the button stays hidden and the note is shown.
  const hasChoice = useStore(({ schedule }) => schedule.dates.length > 1);
  useTopBar({
    right: hasChoice ? [{ text: 'nextNavButton' }] : [],
    onPressAction: () => navigator.push('addSchedule'),
  });
  return <DatePicks note={hasChoice ? undefined : 'atLeastTwoDates'} />;
}
SelectSchedule.prepare = ({ actions }: ScreenProps) => emptyPostForm(actions, 'schedule');

/** Adds dates to a stored vote. */
export function SelectScheduleToAdd({ actions, route: { postId } }: ScreenProps<{ postId: number }>) {
  const dates = useStore(({ schedule }) => schedule.dates);
  const { save } = useSave({
    keys: ['choice', 'schedule'],
    closes: 'atOnce',
    send() {
      // Has to come first: `createChoices` is given just the post's id, so the dates must already
      // be in the store as choices.
      actions.setChoicesBySchedule(dates, postId);
      return actions.createChoices(postId);
    },
  });
  useTopBar({ right: dates.length ? [{ text: 'saveNavButton' }] : [], onPressAction: save });
  return <DatePicks />;
}
SelectScheduleToAdd.prepare = ({ actions }: ScreenProps<{ postId: number }>) => actions.clearSchedule();

/** Replaces a date of a stored vote. */
export function SelectScheduleToEdit(props: ScreenProps<{ postId: number; choiceId: number }>) {
  const { actions, getState, route } = props;
  const { postId, choiceId } = route;
  const dates = useStore(({ schedule }) => schedule.dates);
  const stored = useStore(({ choice }) => choice.data);
  useEffect(() => {
    const isEmpty = !getState().schedule.dates.length; // unless the form was opened again with its input
    // The id check skips a record left by another choice, and `isEmpty` keeps dates that were
    // already picked from being overwritten.
    if (stored?.id === choiceId && isEmpty) actions.selectEditChoiceSchedule(stored);
  }, [actions, getState, choiceId, stored]);
  const { save } = useStoredChoice(props, () => {
    // The `!` relies on the top bar, which calls `save` only with exactly one date.
    actions.setChoiceBySchedule(dates[0]!);
    return actions.updateChoice(postId, choiceId);
  });
  useTopBar({ onPressAction: () => (dates.length === 1 ? save() : showSnackbar('onlyOneChoice')) });
  return <DatePicks />;
}
