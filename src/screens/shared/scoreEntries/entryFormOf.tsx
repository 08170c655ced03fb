/*
 * Renders the form that adds or edits an entry of whatever kind it is given, with its rows
 * described as data. A route with an entry id first passes through a step that copies the saved
 * entry from the score into the store's `scoreEntry.formData`; without one, the form opens on what
 * that data already holds. Rows read and write this one shared form, and saving sends what it
 * holds at that moment. The data therefore has to be filled before the form is shown.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { alert } from '@/components/dialogs/dialogs';
import { ErrorView } from '@/components/feedback/ErrorView';
import { ChoiceField, CountInput, FieldErrors, SwitchField, TextRow, TimeInput } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { SelectRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import { openGamePlayerPicker } from '@/navigation/openers/openGamePlayerPicker';
import type { Screen, ScreenContext, ScreenProps } from '@/navigation/screen';
import { useLastShown } from '@/navigation/useLastShown';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import type { LoadedScore } from '@/store/scores/scoreSlice';
import { findEntryForm, lacksOpponent, saveEntry } from './entryActions';
import type {
  BaseForm,
  EntryKind,
  EntryParams,
  EntryRow,
  Game,
  GamePlayerChoice,
  KindOf,
  MemberChoice,
} from './entryKind';
import { useGame, useOpenGame } from './useGame';

/** The screen that adds and edits a kind's entries. `openEntryForm` fills it for a new one. */
export const entryFormOf =
  <Entry extends { id: number }, Values extends BaseForm>(kindOf: KindOf<Entry, Values>): Screen<EntryParams> =>
  (props) =>
    props.route.entryId ? <SavedEntry {...props} kindOf={kindOf} /> : <AnyEntry {...props} kindOf={kindOf} />;

interface AnyEntryProps<Entry extends { id: number }, Values extends BaseForm> extends ScreenProps<EntryParams> {
  kindOf: KindOf<Entry, Values>;
}

function AnyEntry<Entry extends { id: number }, Values extends BaseForm>(props: AnyEntryProps<Entry, Values>) {
  const { route, kindOf, ...context } = props;
  const { game: loaded, placeholder } = useGame(context, route.gameId);
  // Keeps the last game at hand while `loaded` is undefined, so the form isn't replaced by a
  // spinner or an error view in the middle of typing.
  const game = useLastShown('game', loaded);
  const kind = game && kindOf(game, route);
  if (placeholder && !game) return placeholder;
  // The kind is undefined if the score setting no longer has the route's row.
  return kind ? <EntryForm {...context} game={game} kind={kind} /> : <ErrorView message={t('notFound')} />;
}

function SavedEntry<Entry extends { id: number }, Values extends BaseForm>(props: AnyEntryProps<Entry, Values>) {
  const { actions, route, kindOf } = props;
  const { gameId, entryId } = route;
  const game = useOpenGame();
  // The store may hold another game's score. It counts as none here, so this route's entry id is
  // never looked up among that game's entries.
  const score = game?.score.gameId === gameId ? game.score : undefined;
  const kind = game && kindOf(game, route);
  // Gives nothing while the kind or the score is missing, and the callers then leave the store's
  // form as it is.
  const formIn = (newest?: LoadedScore) => kind && newest && findEntryForm(kind, newest, entryId);
  useRecordForm('score', gameId, {
    fill() {
      const form = formIn(score);
      if (kind && form) actions.fillScoreEntryForm(kind.resource, form);
    },
    load: () => actions.reloadScore(gameId),
    fillsInSent: true,
  });
  // As an effect event it sees the kind of the latest render without being a dependency. Only a
  // changed score sets off the effect below, not every render of this component.
  const refill = useEffectEvent((newest?: LoadedScore) => {
    const form = formIn(newest);
    if (kind && form) actions.refillScoreEntryForm(kind.resource, form);
  });
  useEffect(() => refill(score), [score]);

  // At first the store holds what the last form has left there.
  const [isFilled, setFilled] = useState(false);
  // The first render shows nothing, and this layout effect brings on the second before the screen
  // is painted. Without it, the fields could mount with the values of another entry.
  useLayoutEffect(() => setFilled(true), []);
  // Tells whether the fill has worked. If entry 12 is gone from the score, no form is found for
  // it, the store keeps some other id or none, and the comparison with 12 fails.
  const hasEntry = useStore(({ scoreEntry }) => scoreEntry.formData.id === entryId);
  if (!isFilled) return null;
  // Without the score nobody can say yet whether the entry exists. `AnyEntry` then takes over and
  // shows its placeholder or the last game.
  return score && !hasEntry ? <ErrorView message={t('notFound')} /> : <AnyEntry {...props} />;
}

interface EntryFormProps<Entry extends { id: number }, Values extends BaseForm> extends ScreenContext {
  game: Game;
  kind: EntryKind<Entry, Values>;
}

function EntryForm<Entry extends { id: number }, Values extends BaseForm>(props: EntryFormProps<Entry, Values>) {
  const { game, kind, actions, getState, navigator } = props;
  const { gameId } = game.score;
  const form = useStore(({ scoreEntry }) => scoreEntry.formData as unknown as Values);
  // Worked out once, when the form mounts, because the check in the save comes after the routes
  // have changed. `at(-2)` is the route just below the form; it is undefined, and so no match, if
  // the form is the only one.
  const [closesDetail] = useState(
    () => kind.closesDetailAfterEdit && navigator.getCurrentRoutes().at(-2)?.key === kind.routes.detail,
  );
  const { save } = useSave({
    keys: ['scoreEntry.formData'],
    isApart: true,
    isSingle: !!form.id, // a goal and a card may have the same id
    closes: 'atOnce', // an entry may wait long for those before it, and the scorer can start the next one meanwhile
    // Reads the store when sending instead of using `form`, which is only as new as the last
    // render.
    send: () => saveEntry(actions, game, kind, getState().scoreEntry.formData as unknown as Values),
  });
  /** The list below turns to the side and period of the entry. Otherwise it would seem to be missing there. */
  function turnList() {
    const { isFlipped, period, scoreEntry } = getState();
    // A kind without `isOpponent` keeps the side on show, so the list isn't flipped for it.
    const isOpponent = kind.isOpponent?.(form) ?? isFlipped;
    if (isOpponent !== isFlipped) {
      // Remembers the side shown before the first flip. With ours on show (`isFlipped` false), an
      // opponent's goal stores false and flips the list; a later flip keeps that false, since `??`
      // replaces only null and undefined.
      actions.change('scoreEntry.chosenSide', scoreEntry.chosenSide ?? isFlipped);
      actions.change('isFlipped', isOpponent);
    }
    // An unset period is left alone: only a list that already shows one period has to move to the
    // entry's.
    if (period && period !== form.period) actions.change('period', form.period);
  }
  useTopBar({
    title: kind.title,
    right: kind.canSave?.(form) === false ? [] : [{ text: 'saveNavButton' }],
    onPressAction() {
      if (lacksOpponent(game, kind, form)) return askForOpponent();
      turnList();
      void save();
      // Relies on `save` having closed the form by the time it returns, as it isn't awaited. The
      // pop then removes the detail screen; with the form still in view, it would take away the
      // form instead.
      if (closesDetail && !navigator.isInView()) void navigator.popN(1);
    },
  });
  // Merges into the store's current form rather than the rendered one, so two changes between
  // renders don't undo each other.
  const change = (fields: Partial<Values>) =>
    void actions.change('scoreEntry.formData', { ...getState().scoreEntry.formData, ...fields });
  const rows = kind.rows(form, change);
  function askForOpponent() {
    // Decides which advice can be followed: choosing a player needs a row for it, and without one
    // the text says that the game has no opponent. Rows can be false, hence the check before
    // `type`.
    const canPickPlayer = rows.some((row) => row && row.type === 'opponentPlayer');
    alert(t(canPickPlayer ? 'label.chooseOpponentPlayer' : 'label.gameHasNoOpponent'));
  }
  const footnote = kind.footnote?.(form);
  return (
    <Form>
      <Section title={kind.heading && { text: kind.heading(form) }} note={footnote ? { text: footnote } : undefined}>
        {rows.map(
          (row) => row && <FieldRow key={`${row.type} ${row.field}`} {...{ row, form, change, navigator, gameId }} />,
        )}
      </Section>
      {!kind.hasNoNotes && (
        <Section>
          <TextRow<'scoreEntry.formData.description'> tall model={pathOf('description')} placeholder="notes" />
        </Section>
      )}
    </Form>
  );
}

/** `EntryRow` has checked the field's type, which the store's untyped form can't. */
const pathOf = (field: string) => `scoreEntry.formData.${field}` as never;

const MAX_COUNT_DIGITS = 4;

interface FieldRowProps<Values> extends Pick<ScreenContext, 'navigator'> {
  gameId: number;
  row: EntryRow<Values>;
  form: Values;
  change: (fields: Partial<Values>) => void;
}

function FieldRow<Values>({ gameId, row, form, change, navigator }: FieldRowProps<Values>) {
  // Has to come first, as a custom row's `field` needn't be a field of the form and must not be
  // used to read a value.
  if (row.type === 'custom') return row.element;
  const { field, label } = row;
  const value = form[field as keyof Values];
  // One change carries both parts, and `also` wins if it names the same field.
  const write = (next: unknown, also?: Partial<Values>) => change({ [field]: next, ...also });
  switch (row.type) {
    case 'switch': {
      // The extra values are written only on switching on. Switching off leaves those fields as
      // they are.
      const toggle = (isOn: boolean) => write(isOn, isOn ? row.onAlso : undefined);
      return <SwitchField label={label} value={!!value} disabled={row.disabled} onChange={toggle} />;
    }
    case 'member': {
      const excludeIds = row.hide?.map((member) => member?.teamMemberId);
      const pick = () => navigator.push('selectEntryMember', { gameId, field, excludeIds, barTitle: row.title });
      return <SelectRow label={label} value={(value as MemberChoice | undefined)?.userName} onPress={pick} />;
    }
    case 'player':
    case 'opponentPlayer': {
      // The value may have either shape: a game player has `playerName`, a team member only
      // `userName`.
      const player = value as Partial<GamePlayerChoice & MemberChoice> | undefined;
      const pick = () => openGamePlayerPicker(navigator, gameId, pathOf(field), row.type === 'opponentPlayer');
      return <SelectRow label={label} value={player?.playerName ?? player?.userName} onPress={pick} />;
    }
    case 'picker':
      return <SelectRow label={label} value={row.value} onPress={() => row.open(navigator)} />;
    case 'name':
      return <TextRow model={pathOf(field)} label={label} placeholder="playerNameOrNumber" />;
    case 'choice':
      return <ChoiceField label={label} choices={row.choices} value={value as string | number} onChange={write} />;
    case 'count':
      return (
        <>
          <CountInput
            model={pathOf(field)}
            label={label}
            placeholder={row.placeholder ?? '0'}
            maxLength={MAX_COUNT_DIGITS}
            selectTextOnFocus
            least={row.least}
          />
          <FieldErrors of={pathOf(field)} value={value} />
        </>
      );
    case 'time':
      // One row edits two text fields. A saved time of 95 seconds, put through `toClock`, appears
      // as "1" and "35".
      return <TimeInput label={label} minutes={pathOf(field)} seconds={pathOf(row.seconds)} />;
  }
}
