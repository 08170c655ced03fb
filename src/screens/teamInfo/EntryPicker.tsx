/*
 * Offers the entries of one kind to the event form and goes back after a tap. The pick is kept in
 * `event.formData` under the kind's key, where a tap writes the entry or clears it. The page also
 * closes when `created` turns true in the kind's slice.
 */
import type { ComponentType } from 'react';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { OfferHint, WeatherHint } from '@/screens/shared/teamInfo/banners';
import { EntryPickerList } from '@/screens/shared/teamInfo/EntryPickerList';
import { type Entry, type EntryKind, entryKeyOf } from '@/screens/shared/teamInfo/entries';
import { useTurnedTrue } from '@/store/kit/hooks';

/**
 * Picks a location, opponent, season or tournament for the event form. A second tap deselects. The event form selects a
 * newly created one by itself.
 */
const pickerOf =
  (kind: EntryKind): Screen =>
  (context) => {
    const { actions, getState, navigator } = context;
    const key = entryKeyOf(kind);
    useTurnedTrue((state) => state[key].created, navigator.pop);

    const pick = (entry: Entry) => {
      const picked = getState().event.formData[key];
      // With entry 7 picked, a tap on 7 writes undefined and a tap on 9 puts entry 9 in its place.
      actions.change(`event.formData.${key}`, picked?.id === entry.id ? undefined : entry);
      actions[`select${kind}AllowUnselected`](entry.id);
      return navigator.pop();
    };
    return <EntryPickerList {...context} kind={kind} Hint={hints[kind]} onPick={pick} />;
  };

/**
 * Read while a picker renders, so it can stand below the factory. Seasons and tournaments have no
 * hint.
 */
const hints: Partial<Record<EntryKind, ComponentType<ScreenContext>>> = { Location: WeatherHint, Opponent: OfferHint };

export const SelectLocation = pickerOf('Location');
export const SelectOpponent = pickerOf('Opponent');
export const SelectSeason = pickerOf('Season');
export const SelectTournament = pickerOf('Tournament');
