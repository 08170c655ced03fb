/*
 * Lists a team's members and guests with a tick each, and saves what the user changed as the
 * lineup of a game. The saved lineup comes with `score`, while the parent holds the user's own
 * ticks; a row shows the second laid over the first. A tap hands a new set of ticks to the parent,
 * and the top bar's button asks about members who would be taken out before it saves.
 */
import { List } from '@/components/lists/List';
import { toMemberGroups } from '@/components/lists/toMemberGroups';
import { PersonRow } from '@/components/rows/ItemRow';
import type { TextKey } from '@/i18n/t';
import { useOnFirstFocus } from '@/navigation/focus';
import type { ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useLineupQuestion } from '@/screens/shared/scores/useLineupQuestion';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { findUnansweredWrites } from '@/store/kit/otherWrites';
import { isTicked, type Tick, toggleTick } from '@/store/kit/ticks';
import type { LoadedScore } from '@/store/scores/scoreSlice';
import { lineupsRecord } from '@/store/shared/recordNames';
import type { ChosenPlayer } from '@/store/teams/teamMembers';

/** A member whom the user has ticked or unticked. */
type MemberTick = Tick<ChosenPlayer>;

interface LineupPickerProps extends ScreenContext {
  score: LoadedScore;
  button: TextKey;
  /** All others are ticked if they are in the saved lineup. */
  ticks: readonly MemberTick[];
  onChange: (ticks: MemberTick[]) => void;
  isStep?: boolean;
  onSaved: () => unknown;
}

/** Ticks the members and guests who took part in a game, and saves them as its lineup. */
export function LineupPicker({ score, button, ticks, onChange, isStep, onSaved, ...context }: LineupPickerProps) {
  const { actions } = context;
  const members = useStore(({ membersAndGuests }) => membersAndGuests);
  const { requests } = useAppStore();
  useOnFirstFocus(actions.fetchTeamMembersAndGuests);

  const isSaved = (id: number) => !!score.lineups?.some(({ teamMemberId }) => teamMemberId === id);
  const isIn = ({ id }: ChosenPlayer) => isTicked(ticks, id, isSaved(id));
  // A write for this member without an answer leaves open what the server has. `toggleTick` is
  // told so, since the saved lineup alone doesn't settle then what a tap changes.
  const isInDoubt = (id: number) => findUnansweredWrites(requests, `${lineupsRecord(score.gameId)}/${id}`).length > 0;
  const { save } = useSave({
    keys: ['teamMembers.players'],
    isSingle: !isStep,
    closes: 'never',
    send: () => actions.updateLineups(score, ticks),
    isStep,
    onSaved,
  });
  const askAboutLosses = useLineupQuestion(context, score.gameId);
  // The members come in groups, hence `flat()`. With nobody ticked the button goes away, so an
  // empty lineup can't be saved from here.
  const canSave = Object.values(members.data).flat().some(isIn);
  function confirmAndSave() {
    // Somebody ticked and unticked again before a save loses nothing and isn't asked about. With 3
    // and 5 saved and both 5 and 8 unticked, this gives [5].
    const removed = ticks.filter(({ id, selected }) => !selected && isSaved(id)).map(({ id }) => id);
    return askAboutLosses(removed, save);
  }
  useTopBar({ right: canSave ? [{ text: button }] : [], onPressAction: confirmAndSave });

  return (
    <List
      of={members}
      groups={toMemberGroups(members.data)}
      row={(member) => (
        <PersonRow
          person={member}
          selected={isIn(member)}
          onPress={() => onChange(toggleTick<ChosenPlayer>(ticks, member, isSaved(member.id), isInDoubt(member.id)))}
        />
      )}
      empty={{ title: 'emptyMembersTitle' }}
      onRefresh={actions.fetchTeamMembersAndGuests}
    />
  );
}
