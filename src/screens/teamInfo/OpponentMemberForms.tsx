import { useEffect } from 'react';
import type { OpponentMemberRecord } from '@/api/records';
import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { List } from '@/components/lists/List';
import { ProfilePhotoRow } from '@/components/media/Attachments';
import { SelectRow } from '@/components/rows/Row';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { emptyTexts, type TeamEntry, TeamEntryRow } from '@/screens/shared/teamInfo/teamEntries';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import { subjectOf } from '@/store/kit/slice';

interface MemberFormProps extends ScreenContext {
  save: () => unknown;
  isSaving: boolean;
}

/** The form of an opponent's player. */
function MemberForm({ save, isSaving, actions, navigator, getState }: MemberFormProps) {
  const { data, loading } = useStore(({ opponentMember }) => opponentMember);
  const busy = isSaving || !!loading;
  useTopBar({ right: [{ text: 'saveNavButton', disabled: busy }], onPressAction: save });
  const hasTeam = useStore(({ currentTeam }) => isIndividual(currentTeam));
  const chooseTeam = () => {
    const { opponentId } = getState().opponentMember.data;
    if (opponentId) actions.selectOpponent(opponentId);
    void actions.fetchOpponents();
    return navigator.push({ name: 'selectTeam', component: 'SelectOpponentMemberTeam' });
  };
  return (
    <Form busy={busy}>
      <Section>
        <ProfilePhotoRow stored={{ Valid: !!data.profileImage, String: data.profileImage }} />
      </Section>
      <Section>
        <TextRow model="opponentMember.data.name" placeholder="memberName" />
        <TextRow model="opponentMember.data.number" placeholder="number" maxLength={3} />
        <TextRow model="opponentMember.data.position" placeholder="position" />
        {hasTeam && (
          <SelectRow label="team" value={data.opponentId ? data.opponentName : undefined} onPress={chooseTeam} />
        )}
      </Section>
      <Section>
        <TextRow tall model="opponentMember.data.bio" placeholder="biography" />
      </Section>
    </Form>
  );
}

/** `fromOpponent`: opened from an opponent's page, not while a game's players are picked. */
export const AddOpponentMember: Screen<{ fromOpponent?: boolean }> = (context) => {
  const { fromOpponent } = context.route;
  const saving = useSave({
    keys: ['opponentMember', 'files'],
    send: () => context.actions.createOpponentMember(!fromOpponent),
    savedText: fromOpponent ? 'opponentMemberCreated' : undefined,
  });
  return <MemberForm {...saving} {...context} />;
};

/** The route's `member` is the record as it is saved. */
export const EditOpponentMember: Screen<{ member: OpponentMemberRecord }> = (context) => {
  const { actions, getState, route } = context;
  const { member } = route;
  const saving = useSave({
    keys: ['opponentMember', 'files'],
    send: () => actions.updateOpponentMember(member.opponentId, member.id),
  });
  // The form edits the record that the page below shows, so unsaved input is taken back when the form closes.
  useEffect(() => {
    actions.change('opponentMember.updated', false);
    return () => {
      const state = getState().opponentMember;
      if (!state.updated && subjectOf(state) === member.id) actions.change('opponentMember.data', member);
    };
  }, [actions, getState, member]);
  return <MemberForm {...saving} {...context} />;
};

/** Picks the player's team. A second tap deselects it. */
export const SelectOpponentMemberTeam: Screen = (context) => {
  const { actions, getState, navigator } = context;
  const opponents = useStore((state) => state.opponents);
  const pick = ({ id, name }: TeamEntry) => {
    if (getState().opponentMember.data.opponentId === id) actions.change('opponentMember.data.opponentId', undefined);
    else {
      actions.change('opponentMember.data.opponentId', id);
      actions.change('opponentMember.data.opponentName', name);
    }
    actions.selectOpponentAllowUnselected(id);
    return navigator.pop();
  };
  return (
    <List<TeamEntry>
      of={opponents}
      rows={opponents.data}
      row={(entry) => <TeamEntryRow kind="Opponent" entry={entry} canSelect onPress={() => pick(entry)} />}
      empty={emptyTexts('Opponent')}
      onAdd={() => {
        actions.clearOpponent();
        void navigator.showModal('addOpponentTeam');
      }}
      onRefresh={actions.fetchOpponents}
    />
  );
};
