import { useEffect } from 'react';
import type { ScreenContext } from '@/navigation/screen';
import { type TeamEntryKind, teamEntryKeyOf } from '@/screens/shared/teamInfo/teamEntries';
import { useCreatedEntry } from '@/screens/shared/teamInfo/useCreatedEntry';
import type { RootState } from '@/store/kit/types';
import { ActiveForm } from '@/store/shared/activeForm';

/**
 * Reads what both event forms show, and selects a location, opponent, season or tournament that is created from them.
 */
export function useEventForm({ actions }: ScreenContext) {
  useEffect(() => void actions.getShownReminderSettingsBadge(), [actions]);

  const selecting = (kind: TeamEntryKind) => {
    const key = teamEntryKeyOf(kind);
    /** The tab that takes the entry. */
    const formOf = ({ activeForm }: RootState) =>
      key === 'location' && activeForm === ActiveForm.MatchOffer ? 'matchOffer' : 'event';
    return {
      picked(state: RootState) {
        const form = formOf(state);
        return `${form}/${(form === 'event' ? state.event.formData[key] : state.matchOffer.formData.location)?.id}`;
      },
      select(state: RootState) {
        const made = state[key].data;
        if (made.id) actions.change(`${formOf(state)}.formData.${key}`, made);
      },
    };
  };
  const opponent = selecting('Opponent');
  useCreatedEntry('Location', selecting('Location'));
  useCreatedEntry('Opponent', {
    ...opponent,
    select: (state) => state.currentTeam.sportType === 'team' && opponent.select(state),
  });
  useCreatedEntry('Season', selecting('Season'));
  useCreatedEntry('Tournament', selecting('Tournament'));
}
