/*
 * Adds and edits an opponent's player with one shared form, and picks the team that the player
 * belongs to. The rows write straight into `opponentMember.data`, so the team picker, a page of
 * its own, changes the same draft and the form shows the choice after the pop. Adding empties the
 * draft in `prepare`, while editing fills it from the player with the route's id. Both save under
 * the keys `opponentMember` and `files`, since the photo is kept apart from the other fields.
 */
import type { OpponentRecord } from '@/api/records';
import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { List } from '@/components/lists/List';
import { ProfilePhotoRow } from '@/components/media/Attachments';
import { SelectRow } from '@/components/rows/Row';
import { useOnFirstFocus } from '@/navigation/focus';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { emptyTexts, type TeamEntry, TeamEntryRow } from '@/screens/shared/teamInfo/teamEntries';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';

/** The form of an opponent's player. */
function MemberForm({ save, navigator }: ScreenContext & { save: () => unknown }) {
  // The photo row expects a `Valid` and `String` pair, so the plain `profileImage` is wrapped in
  // one. Without a picture `Valid` is false.
  const data = useStore(({ opponentMember }) => opponentMember.data);
  useTopBar({ right: [{ text: 'saveNavButton' }], onPressAction: save });
  // The team row is there only if `isIndividual` holds for the current team. Its value hangs on
  // `opponentId`: without an id the row counts as empty, even if a name is still in the draft.
  const hasTeam = useStore(({ currentTeam }) => isIndividual(currentTeam));
  return (
    <Form>
      <Section>
        <ProfilePhotoRow stored={{ Valid: !!data.profileImage, String: data.profileImage }} />
      </Section>
      <Section>
        <TextRow model="opponentMember.data.name" placeholder="memberName" />
        <TextRow model="opponentMember.data.number" placeholder="number" maxLength={3} />
        <TextRow model="opponentMember.data.position" placeholder="position" />
        {hasTeam && (
          <SelectRow
            label="team"
            value={data.opponentId ? data.opponentName : undefined}
            onPress={() => navigator.push('selectOpponentMemberTeam')}
          />
        )}
      </Section>
      <Section>
        <TextRow tall model="opponentMember.data.bio" placeholder="biography" />
      </Section>
    </Form>
  );
}

/** `of`: the opponent that the player joins. There is none while a game's players are picked. */
export const AddOpponentMember: Screen<{ of?: Pick<OpponentRecord, 'id' | 'name'> }> = (context) => {
  const { actions, getState, route } = context;
  // As `useKnownRecords` does. The loaded list may be another opponent's.
  useOnFirstFocus(() => {
    // With `of` the players of that opponent are requested even if a list is loaded. Without it a
    // loaded list is kept, and a request goes out with no id only when there is none.
    if (route.of || !getState().opponentMembers.loaded) void actions.fetchOpponentMembers(route.of?.id);
  });
  // Without `of` the message is undefined, so a player added while picking for a game brings no
  // `opponentMemberCreated` message.
  const { save } = useSave({
    keys: ['opponentMember', 'files'],
    send: actions.createOpponentMember,
    savedMessage: route.of && 'opponentMemberCreated',
  });
  return <MemberForm save={save} {...context} />;
};
// Clears the draft and files of an earlier form. The opponent is written after that, so that the
// clearing can't take it away again. Without `of` the player starts with no opponent set here.
AddOpponentMember.prepare = ({ actions, route }) => {
  actions.clearFiles();
  actions.clearOpponentMember();
  if (!route.of) return;
  actions.change('opponentMember.data.opponentId', route.of.id);
  actions.change('opponentMember.data.opponentName', route.of.name);
};

export const EditOpponentMember: Screen<{ opponentMemberId: number }> = (context) => {
  const { actions, route } = context;
  const id = route.opponentMemberId;
  useRecordForm('opponentMember', id, {
    // The files are cleared along with the filling, or a photo picked for another player could be
    // saved with this one.
    fill() {
      actions.clearFiles();
      actions.setOpponentMemberFormData(id);
    },
    load: () => actions.fetchOpponentMember(id),
  });
  const { save } = useSave({ keys: ['opponentMember', 'files'], send: () => actions.updateOpponentMember(id) });
  return <MemberForm save={save} {...context} />;
};

/** Picks the player's team. A second tap deselects it. */
export const SelectOpponentMemberTeam: Screen = ({ actions, navigator }) => {
  useOnFirstFocus(actions.fetchOpponents);
  const opponents = useStore((state) => state.opponents);
  const pickedId = useStore(({ opponentMember }) => opponentMember.data.opponentId);
  const pick = ({ id, name }: TeamEntry) => {
    // Only the id is cleared. The old name stays in the draft, but `MemberForm` doesn't show it
    // without an id. With team 4 picked, a tap on 4 clears the id, and a tap on 9 writes 9 and its
    // name.
    if (pickedId === id) actions.change('opponentMember.data.opponentId', undefined);
    else {
      actions.change('opponentMember.data.opponentId', id);
      actions.change('opponentMember.data.opponentName', name);
    }
    return navigator.pop();
  };
  const row = (entry: TeamEntry) => (
    <TeamEntryRow kind="Opponent" entry={entry} selected={entry.id === pickedId} onPress={() => pick(entry)} />
  );
  return (
    <List<TeamEntry>
      of={opponents}
      rows={opponents.data}
      row={row}
      empty={emptyTexts('Opponent')}
      onAdd={() => void navigator.showModal('addOpponentTeam')}
      onRefresh={actions.fetchOpponents}
    />
  );
};
