/*
 * Starts the loads that the form needs and sets its reminder data when it mounts, then watches the
 * `created` flags of four slices. When one turns true, `take` copies the new record into the form.
 */
import { useEffect } from 'react';
import type { Walker } from '@/screens/kit/screen';
import { useTurnedTrue } from '@/store/kit/use';
import { ActiveForm } from '@/store/shared/activeForm';

/**
 * Loads what both event forms show, and selects a location, opponent, season or tournament that is created from them.
 */
export function useForm({ actions, getState }: Walker) {
  useEffect(() => {
    void actions.getShownWeatherGuide();
    void actions.fetchEquipments();
    actions.setEventReminderFormData();
    actions.setEquipmentReminderFormData();
    void actions.getShownReminderSettingsBadge();
  }, [actions]);

  const take = (key: 'location' | 'opponent' | 'season' | 'tournament') => {
    // State is read at the time of the call, so the record just created is seen.
    const { activeForm, [key]: made } = getState();
    // Only a location can go to a match offer; the other kinds go to the event.
    const form = key === 'location' && activeForm === ActiveForm.MatchOffer ? 'matchOffer' : 'event';
    if (made.data.id) actions.change(`${form}.formData.${key}`, made.data);
  };
  useTurnedTrue(
    ({ location }) => location.created,
    () => take('location'),
  );
  useTurnedTrue(
    ({ opponent, currentTeam }) => opponent.created && currentTeam.sportType === 'team',
    () => take('opponent'),
  );
  useTurnedTrue(
    ({ season }) => season.created,
    () => take('season'),
  );
  useTurnedTrue(
    ({ tournament }) => tournament.created,
    () => take('tournament'),
  );
}
