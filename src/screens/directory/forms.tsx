/*
 * Builds the add and edit screens of locations, opponents, seasons and tournaments from two
 * factories around one form. The kind selects the store slice, the actions and the rows. The rows
 * are bound by path to the slice's data, so the save actions are called without arguments, and
 * useSave reports the result and closes the form.
 */
import { useEffect } from 'react';
import { Form, Section } from '@/components/Form';
import { FieldErrors, SpanRows, TextRow } from '@/components/fields';
import { type Kind, keyOf } from '@/screens/kit/entries';
import type { Screen, Walker } from '@/screens/kit/screen';
import type { RootState } from '@/store/kit/types';
import { PlaceRows } from './PlaceRows';
import { useSave } from './useSave';

/**
 * The outer call runs once per kind as the module loads, so the screens keep their identity
 * between renders. The inner function is the component, where hooks may run. For Season it sends
 * createSeason.
 */
const addOf =
  (kind: Kind): Screen =>
  (walker) => {
    // The form shows whatever the slice holds, so the slice has to be cleared before this screen
    // opens.
    const key = keyOf(kind);
    const send = walker.actions[`create${kind}`];
    const isBusy = useSave(walker, { key, flag: 'created', send, text: `${key}Created` });
    return <EntryForm kind={kind} busy={isBusy} {...walker} />;
  };

const editOf =
  (kind: Kind): Screen =>
  (walker) => {
    const { actions, getState } = walker;
    const key = keyOf(kind);
    const isBusy = useSave(walker, { key, flag: 'updated', send: actions[`update${kind}`], text: `${key}Updated` });
    // What was typed and given up must not stay on the page below.
    useEffect(() => {
      const { id } = getState()[key].data;
      // A sign left over from an earlier save would make the cleanup below take an abandoned edit
      // for a saved one.
      actions.change(`${key}.updated`, false);
      return () => {
        const { updated, updating } = getState()[key];
        // Fetching again overwrites abandoned typing with the server's record. It is skipped after
        // a save, during one, and when there was no id at the start.
        if (id && !updated && !updating) void actions[`fetch${kind}`](id);
      };
    }, [actions, getState, key]);
    return <EntryForm kind={kind} busy={isBusy} {...walker} />;
  };

function EntryForm({ kind, busy, ...walker }: { kind: Kind; busy: boolean } & Walker) {
  const key = keyOf(kind);
  // The const assertion keeps the paths as literal types instead of plain strings.
  const [name, description] = [`${key}.data.name`, `${key}.data.description`] as const;
  const errors = (state: RootState) => state[key].error;
  return (
    <Form busy={busy}>
      {kind === 'Location' ? (
        <PlaceRows {...walker} />
      ) : (
        <Section>
          <TextRow model={name} placeholder="name" errors={errors} />
          <TextRow tall model={description} placeholder="description" errors={errors} />
        </Section>
      )}
      {kind === 'Season' && (
        <Section>
          <SpanRows from="season.data.startsAt" to="season.data.endsAt" />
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
