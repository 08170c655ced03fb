import { useEffect, useRef, useState } from 'react';
import { DateRangeRows, FieldErrors, TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { type TeamEntry, type TeamEntryKind, teamEntryKeyOf } from '@/screens/shared/teamInfo/teamEntries';
import { subjectOf } from '@/store/kit/slice';
import type { Actions, RootState } from '@/store/kit/types';
import { PlaceRows } from './PlaceRows';

const addOf =
  (kind: TeamEntryKind): Screen =>
  ({ actions }) => {
    const key = teamEntryKeyOf(kind);
    const saving = useSave({ keys: [key], send: actions[`create${kind}`], savedText: `${key}Created` });
    return <TeamEntryForm kind={kind} actions={actions} {...saving} />;
  };

/** The route's `entry` is the record as it is saved. */
const editOf =
  (kind: TeamEntryKind): Screen<{ entry: TeamEntry }> =>
  ({ actions, getState, route }) => {
    const key = teamEntryKeyOf(kind);
    const { entry } = route;
    const isSaved = useRef(false);
    const saving = useSave({
      keys: [key],
      send: () => actions[`update${kind}`](entry),
      savedText: `${key}Updated`,
      onSaved() {
        isSaved.current = true;
      },
    });
    // The form edits the record that the page below shows, so unsaved input is taken back when the form closes.
    useEffect(() => {
      actions.change(`${key}.updated`, false);
      return () => {
        const state = getState()[key];
        if (isSaved.current || subjectOf(state) !== entry.id) return;
        // A retry of an earlier save has changed the record since the form opened.
        if (state.updated) void actions[`fetch${kind}`](entry.id);
        else actions.change(`${key}.data`, entry as never);
      };
    }, [actions, getState, key, entry]);
    return <TeamEntryForm kind={kind} actions={actions} {...saving} />;
  };

interface TeamEntryFormProps {
  kind: TeamEntryKind;
  actions: Actions;
  save: () => unknown;
  isSaving: boolean;
}

function TeamEntryForm({ kind, actions, save, isSaving }: TeamEntryFormProps) {
  const key = teamEntryKeyOf(kind);
  const [isLoadingPlace, setLoadingPlace] = useState(false);
  useTopBar({ right: [{ text: 'saveNavButton', disabled: isSaving || isLoadingPlace }], onPressAction: save });
  const [name, description] = [`${key}.data.name`, `${key}.data.description`] as const;
  const errors = (state: RootState) => state[key].error;
  return (
    <Form busy={isSaving}>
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
          <FieldErrors of="startsAt" errors={errors} />
          <FieldErrors of="endsAt" errors={errors} />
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
