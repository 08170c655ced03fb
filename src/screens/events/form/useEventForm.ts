import { useEffect } from 'react';
import type { ScreenContext } from '@/navigation/screen';
import { useTurnedTrue } from '@/store/kit/hooks';
import { ActiveForm } from '@/store/shared/activeForm';

/**
 * Reads what both event forms show, and selects a location, opponent, season or tournament that is created from them.
 */
export function useEventForm({ actions, getState }: ScreenContext) {
  useEffect(() => void actions.getShownReminderSettingsBadge(), [actions]);

  const selectCreated = (key: 'location' | 'opponent' | 'season' | 'tournament') => {
    const { activeForm, [key]: made } = getState();
    const form = key === 'location' && activeForm === ActiveForm.MatchOffer ? 'matchOffer' : 'event';
    if (made.data.id) actions.change(`${form}.formData.${key}`, made.data);
  };
  useTurnedTrue(
    ({ location }) => location.created,
    () => selectCreated('location'),
  );
  useTurnedTrue(
    ({ opponent, currentTeam }) => opponent.created && currentTeam.sportType === 'team',
    () => selectCreated('opponent'),
  );
  useTurnedTrue(
    ({ season }) => season.created,
    () => selectCreated('season'),
  );
  useTurnedTrue(
    ({ tournament }) => tournament.created,
    () => selectCreated('tournament'),
  );
}
