/*
 * Fills in and sends one lineup change, either two players trading positions or one coming in for
 * another. Both screens work on the single substitution form in the store: it is opened for the
 * screen's route, the rows and the pushed pickers write into it, and the save button checks it
 * before sending. A change that comes with a recorded moment shows its inning and outs as fixed
 * values; otherwise the user enters them.
 */
import { useContext, useEffect, useLayoutEffect } from 'react';
import type { ApiError } from '@/api/errors';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { showSnackbar } from '@/components/feedback/snackbar';
import { ChoiceRow, CountInput, TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { SelectRow, ValueRow } from '@/components/rows/Row';
import { type TextKey, t } from '@/i18n/t';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { positionLabel } from '@/sports/baseball';
import type { LineupSide } from '@/store/baseball/lineups';
import { OUTDATED } from '@/store/baseball/storedPlays';
import {
  type LineupPlayer,
  POSITION_CHANGE,
  type RecordedMoment,
  type SubstitutionType,
  substitutionKeys,
  substitutionTypes,
} from '@/store/baseball/substitutions';
import { useStore } from '@/store/kit/hooks';
import type { Outcome } from '@/store/kit/outcome';
import { isSoftballTeam, playsOfGame } from '@/store/shared/selectors';
import { useObservable } from '@/utils/observable';

interface SubstitutionParams {
  gameId: number;
  side: LineupSide;
  /**
   * Goes into the form when it is opened, so the user starts with this player already chosen.
   */
  out?: LineupPlayer;
  /** From the recorder, which knows what has happened and when: the form shows it read-only. */
  recorded?: RecordedMoment & { inning: number; outCount: number; substitutionType?: SubstitutionType };
}

type Props = ScreenProps<SubstitutionParams>;

/** Empties the form when the screen opens, but not when it is opened again with an input that was refused. */
function useOwnSubstitution({ route, actions, getState }: Props, type?: typeof POSITION_CHANGE) {
  useLayoutEffect(() => {
    // Compares the route object itself. If the form was already opened for this route, opening it
    // again would wipe what the user has entered.
    if (getState().substitution.openedFor === route) return;
    const { out, recorded } = route;
    // The form keeps the inning as text, since it is typed in, but the outs as a number: inning 7
    // with 2 outs becomes '7' and 2. Without a recorded moment this is undefined, and spreading it
    // below adds nothing.
    const moment = recorded && {
      inning: String(recorded.inning),
      outCount: recorded.outCount,
      substitutionType: recorded.substitutionType ?? substitutionTypes.pinchHitter,
    };
    actions.openSubstitutionForm(route, { out, ...moment });
  }, [route, actions, getState]);

  // The context must be provided above this screen; the assertion hides a null from the compiler,
  // and reading refusals from it would throw.
  const [refusal] = useObservable(useContext(FormHostContext)!.refusals);
  // Only a recorded change counts as outdated here, and only while the latest refusal carries the
  // OUTDATED code.
  const isOutdated = !!route.recorded && (refusal?.error as Partial<ApiError> | undefined)?.code === OUTDATED;
  const { gameId } = route;
  // Read only to run the effect below again: while the refusal stands, each new last play takes
  // over the situation once more.
  const lastPlay = useStore((state) => playsOfGame(state, gameId)?.lastPlay);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new last play changes the situation
  useEffect(() => {
    if (isOutdated) actions.takeOverSituation(route, gameId, type);
  }, [isOutdated, lastPlay, actions, route, gameId, type]);
  // The store has one form for all these screens. A screen whose route is not the one it was
  // opened for gets undefined and shows a spinner instead of another screen's input.
  return useStore(({ substitution }) => (substitution.openedFor === route ? substitution.formData : undefined));
}

function useSaveButton({ getState, route }: Props, send: () => Promise<Outcome<unknown>>) {
  // In the recorder, the game goes on, and nobody wants it back later.
  const { save } = useSave({ keys: substitutionKeys, isApart: !route.recorded, send });
  // Reads the form from the store at the moment of the press, not from a render. The players are
  // checked before the inning, so one message shows at a time.
  function saveIfComplete() {
    const { out, in: incoming, inning } = getState().substitution.formData;
    if (!out || !incoming) return showSnackbar('label.chooseBothPlayers');
    // The inning is text: '' and '0' both convert to 0, and letters to NaN, so all of these are
    // refused, while '9' passes.
    if (!Number(inning)) return showSnackbar('label.enterInning');
    return save();
  }
  useTopBar({ right: [{ text: 'saveNavButton' }], onPressAction: saveIfComplete });
}

/**
 * The place in the list is the out count, so the order matters: NoOut gives 0 and TwoOut gives 2.
 */
const getOutCounts = () => (['NoOut', 'OneOut', 'TwoOut'] as const).map((key, count) => [count, t(key)] as const);

/** "Bob Cole SS" */
const describePlayer = ({ playerName, position }: LineupPlayer, isSoftball: boolean) =>
  `${playerName} ${positionLabel(position, isSoftball)}`.trim();

/** When the change happened, and notes. */
function MomentRows({ recorded }: Pick<SubstitutionParams, 'recorded'>) {
  // Even for a recorded change the values come from the form, so the rows follow it when it is
  // updated; recorded only decides whether they can be edited.
  const { inning, outCount } = useStore(({ substitution }) => substitution.formData);
  return (
    <>
      <Section>
        {recorded ? (
          <>
            <ValueRow label="inning" value={inning} />
            <ValueRow label="outCount" value={String(outCount)} />
          </>
        ) : (
          <>
            <CountInput
              model="substitution.formData.inning"
              label="inning"
              placeholder="0"
              maxLength={2}
              selectTextOnFocus
            />
            <ChoiceRow model="substitution.formData.outCount" label="outCount" choices={getOutCounts()} />
          </>
        )}
      </Section>
      <Section>
        <TextRow tall model="substitution.formData.description" placeholder="notes" />
      </Section>
    </>
  );
}

/** Two players who are in the game change their positions. */
export const BaseballChangePosition: Screen<SubstitutionParams> = (props) => {
  const { route, actions, navigator } = props;
  const { gameId, side, recorded } = route;
  const form = useOwnSubstitution(props, POSITION_CHANGE);
  const isSoftball = useStore(isSoftballTeam);
  useSaveButton(props, () => actions.createBaseballChangePosition(gameId, toMoment(recorded)));
  if (!form) return <LoadingSpinner />;

  // The form's moment goes before the route's, because the route stays as it was when the screen
  // was opened while the form can change. Without either, playId is undefined.
  const playId = (form.moment ?? recorded)?.playId;
  // Both rows open the same picker; field tells it which of the two players to replace.
  const playerRow = (label: string, field: 'out' | 'in') => {
    const player = form[field];
    return (
      <SelectRow
        label={{ text: label }}
        value={player && describePlayer(player, isSoftball)}
        onPress={() => navigator.push('baseballSelectChangePosition', { gameId, side, field, playId })}
      />
    );
  };
  return (
    <Form>
      <Section>
        {playerRow('From', 'out')}
        {playerRow('To', 'in')}
      </Section>
      <MomentRows recorded={recorded} />
    </Form>
  );
};

/**
 * Turns each entry round into a value and its label, using the key as the text key: pinchHitter
 * becomes its type number with t('pinchHitter'). A new type therefore needs a text of the same
 * name.
 */
const getTypes = () => Object.entries(substitutionTypes).map(([key, type]) => [type, t(key as TextKey)] as const);

/** A player comes in for another. */
export const AddBaseballSubstitution: Screen<SubstitutionParams> = (props) => {
  const { route, actions, navigator } = props;
  const { gameId, side, recorded } = route;
  const form = useOwnSubstitution(props);
  const isSoftball = useStore(isSoftballTeam);
  useSaveButton(props, () => actions.createBaseballSubstitution(gameId, toMoment(recorded)));
  if (!form) return <LoadingSpinner />;

  const params = { gameId, side, playId: (form.moment ?? recorded)?.playId };
  const pickOut = () => navigator.push('baseballSubstitutionOut', { ...params, field: 'out' });
  const pickIn = () => navigator.push('baseballBenchMember', params);
  // Finds the label for the read-only row; the row stays blank if no type matches.
  const type = getTypes().find(([choice]) => choice === form.substitutionType);
  return (
    <Form>
      <Section>
        {recorded ? (
          <ValueRow label="substitutionType" value={type?.[1] ?? ''} />
        ) : (
          <ChoiceRow model="substitution.formData.substitutionType" label="substitutionType" choices={getTypes()} />
        )}
      </Section>
      <Section>
        {recorded ? (
          <ValueRow label={{ text: 'Out' }} value={form.out ? describePlayer(form.out, isSoftball) : ''} />
        ) : (
          <SelectRow label={{ text: 'Out' }} value={form.out?.playerName} onPress={pickOut} />
        )}
        <SelectRow label={{ text: 'In' }} value={form.in?.playerName} onPress={pickIn} />
      </Section>
      <MomentRows recorded={recorded} />
    </Form>
  );
};

/**
 * Takes out the fields that the form holds itself and keeps the rest: { inning: 5, outCount: 1,
 * playId: 12 } becomes { playId: 12 }. A change entered by hand has no moment and gives undefined.
 */
function toMoment(recorded: SubstitutionParams['recorded']): RecordedMoment | undefined {
  if (!recorded) return undefined;
  const { inning, outCount, substitutionType, ...moment } = recorded;
  return moment;
}
