/*
 * Keeps the event form in step with entries created from its pickers. For each kind, `selecting`
 * builds a pair that `useCreatedEntry` receives: `picked` reads the id chosen at present, and
 * `select` copies the new record into the form.
 */
import { useEffect } from 'react';
import type { ScreenContext } from '@/navigation/screen';
import { type TeamEntryKind, teamEntryKeyOf } from '@/screens/shared/teamInfo/teamEntries';
import { useCreatedEntry } from '@/screens/shared/teamInfo/useCreatedEntry';
import { useCreatedLocation } from '@/screens/shared/teamInfo/useCreatedLocation';
import type { RootState } from '@/store/kit/types';

/**
 * Reads what both event forms show, and selects a location, opponent, season or tournament that is created from them.
 */
export function useEventForm({ actions }: ScreenContext) {
  // `void` drops the promise, as an effect may return only a cleanup function.
  useEffect(() => void actions.getShownReminderSettingsBadge(), [actions]);

  const selecting = (kind: Exclude<TeamEntryKind, 'Location'>) => {
    const key = teamEntryKeyOf(kind);
    return {
      picked: ({ event }: RootState) => event.formData[key]?.id,
      select(state: RootState) {
        const made = state[key].data;
        // Without an id there is no record yet, and the form stays unchanged.
        if (made.id) actions.change(`event.formData.${key}`, made);
      },
    };
  };
  const opponent = selecting('Opponent');
  useCreatedLocation({ actions });
  useCreatedEntry('Opponent', {
    ...opponent,
    // Outside team sports a new opponent is not put into the form.
    select: (state) => state.currentTeam.sportType === 'team' && opponent.select(state),
  });
  useCreatedEntry('Season', selecting('Season'));
  useCreatedEntry('Tournament', selecting('Tournament'));
}
