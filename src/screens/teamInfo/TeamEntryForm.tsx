/*
 * Makes the add and edit screens of all four kinds from two factories around one form. The
 * factories differ in how the draft is set up and what is sent: adding clears it in `prepare` and
 * creates, editing fills it from the entry and updates. The form's rows write to the draft in the
 * kind's slice, so `save` takes no values from the form.
 */
import { useState } from 'react';
import { FieldErrors, TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { DateRangeRows } from '@/screens/shared/dates/DateRow';
import { type TeamEntryKind, teamEntryKeyOf } from '@/screens/shared/teamInfo/teamEntries';
import { teamEntryActions } from '@/screens/shared/teamInfo/teamEntryActions';
import { useKnownRecords } from '@/screens/shared/useKnownRecords';
import type { Actions } from '@/store/kit/types';
import { PlaceRows } from './PlaceRows';

/**
 * A screen is a function, so `Object.assign` can hang `prepare` on it. It clears the draft of this
 * kind, or the form would open with what was last entered or edited.
 */
const addOf = (kind: TeamEntryKind): Screen =>
  Object.assign(
    ({ actions }: ScreenProps) => {
      const key = teamEntryKeyOf(kind);
      const { create, fetchAll } = teamEntryActions(kind, actions);
      useKnownRecords(`${key}s`, fetchAll);
      const { save } = useSave({ keys: [key], send: create, savedMessage: `${key}Created` });
      return <TeamEntryForm kind={kind} actions={actions} save={save} />;
    },
    { prepare: ({ actions }: ScreenProps) => teamEntryActions(kind, actions).clear() },
  );

const editOf =
  (kind: TeamEntryKind): Screen<{ entryId: number }> =>
  ({ actions, route }) => {
    const key = teamEntryKeyOf(kind);
    const id = route.entryId;
    const { fetch, fillForm, update } = teamEntryActions(kind, actions);
    // `fill` puts the entry with this id into the draft, and `load` requests it. Both are bound to
    // the route's id here.
    useRecordForm(key, id, { fill: () => fillForm(id), load: () => fetch(id) });
    const { save } = useSave({ keys: [key], send: () => update(id), savedMessage: `${key}Updated` });
    return <TeamEntryForm kind={kind} actions={actions} save={save} />;
  };

interface TeamEntryFormProps {
  kind: TeamEntryKind;
  actions: Actions;
  save: () => unknown;
}

function TeamEntryForm({ kind, actions, save }: TeamEntryFormProps) {
  const key = teamEntryKeyOf(kind);
  // Set by `PlaceRows` alone, so for the other kinds the save button stays enabled. It turns true
  // when the details of a chosen place are requested, and false when they are in or a typed
  // address drops the place.
  const [isLoadingPlace, setLoadingPlace] = useState(false);
  // A save during that request would miss the coordinates that are still on their way.
  useTopBar({ right: [{ text: 'saveNavButton', disabled: isLoadingPlace }], onPressAction: save });
  // Paths into the store, such as `season.data.name`. The location form doesn't use them, since
  // `PlaceRows` has its own name and description rows.
  const [name, description] = [`${key}.data.name`, `${key}.data.description`] as const;
  return (
    <Form>
      {kind === 'Location' ? (
        <PlaceRows actions={actions} onLoadingChange={setLoadingPlace} />
      ) : (
        <Section>
          <TextRow model={name} placeholder="name" />
          <TextRow tall model={description} placeholder="description" />
        </Section>
      )}
      {kind === 'Season' && (
        <Section>
          <DateRangeRows from="season.data.startsAt" to="season.data.endsAt" />
          <FieldErrors of="season.data.startsAt" />
          <FieldErrors of="season.data.endsAt" />
        </Section>
      )}
    </Form>
  );
}

export const AddLocation = addOf('Location');
export const AddOpponent = addOf('Opponent');
export const AddSeason = addOf('Season');
export const AddTournament = addOf('Tournament');
export const EditLocation = editOf('Location');
export const EditOpponent = editOf('Opponent');
export const EditSeason = editOf('Season');
export const EditTournament = editOf('Tournament');
