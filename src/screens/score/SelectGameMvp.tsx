import type { LineupEntry } from '@/api/records';
import { Empty } from '@/components/feedback/Empty';
import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { List } from '@/components/lists/List';
import { toMemberGroups } from '@/components/lists/toMemberGroups';
import { PersonRow } from '@/components/rows/ItemRow';
import { SelectRow } from '@/components/rows/Row';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { emptyLineupsTexts } from '@/screens/shared/scores/emptyLineupsTexts';
import { useOwnScore } from '@/screens/shared/scores/useOwnScore';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';

const editedIndex = ({ gameMvp }: RootState) => gameMvp.selectedFormDataIndex ?? 0;
const editedRow = (s: RootState) => s.gameMvp.formData[editedIndex(s)];

/** The form of one MVP: who, and why. */
export const SelectGameMvp: Screen<{ gameId: number }> = ({ actions, navigator, route }) => {
  const { gameId } = route;
  const index = useStore(editedIndex);
  const row = useStore(editedRow);
  const { save, isSaving } = useSave({
    keys: ['gameMvp'],
    send: () => (row?.id ? actions.updateGameMvp(gameId) : actions.createGameMvp(gameId)),
  });
  // The baseball scoreboard saves the whole form itself, in place of the MVPs that the game has.
  const isForAllMvps = route.name === 'baseballSelectGameMvp';
  useTopBar(
    isForAllMvps
      ? { onPressAction: navigator.dismissModal }
      : { right: [{ text: 'saveNavButton', disabled: isSaving || !row?.player.id }], onPressAction: save },
  );
  const pick = () =>
    navigator.push({ name: 'selectGameMvpPlayer', component: 'SelectGameMvpPlayer' }, { gameId, isForAllMvps });
  return (
    <Form>
      <Section>
        <SelectRow label="mvp" value={row?.player.name} onPress={pick} />
        <TextRow tall model={`gameMvp.formData[${index}].note` as const} placeholder="mvpNotePlaceholder" />
      </Section>
    </Form>
  );
};

/** The members who are in another row of the form, or MVPs already that it doesn't replace. */
function takenMemberIds(s: RootState, isForAllMvps: boolean) {
  const edited = editedRow(s);
  const { formData, data } = s.gameMvp;
  const kept = isForAllMvps ? [] : data.filter(({ id }) => id !== edited?.id);
  return [...formData.filter((row) => row !== edited), ...kept].map(({ player }) => player.teamMemberId);
}

/** Picks the edited row's player from the game's lineup. On a scoreboard, a second tap takes the choice back. */
export const SelectGameMvpPlayer: Screen<{ gameId: number; isForAllMvps?: boolean }> = ({ route, ...context }) => {
  const { score, placeholder } = useOwnScore(context, route.gameId);
  const taken = useStore((s) => takenMemberIds(s, !!route.isForAllMvps));
  const chosenId = useStore((s) => editedRow(s)?.player.id);
  if (!score) return placeholder;
  const groups = toMemberGroups(score.lineupsByTypes).map((group) => ({
    ...group,
    rows: group.rows.filter(({ id, teamMemberId }) => id === chosenId || !taken.includes(teamMemberId)),
  }));
  const choose = ({ id, teamMemberId, userName, userProfileImage }: LineupEntry) => {
    // A single MVP is deleted from its own page instead.
    if (id === chosenId && route.isForAllMvps) context.actions.clearMvpPlayer();
    else context.actions.selectMvpPlayer({ id, teamMemberId, name: userName, profileImage: userProfileImage.String });
    void context.navigator.pop();
  };
  if (!groups.some(({ rows }) => rows.length))
    return <Empty {...emptyLineupsTexts} onPress={() => context.navigator.push('selectLineups')} />;
  return (
    <List
      of={{ loaded: true }}
      groups={groups}
      empty={emptyLineupsTexts}
      row={(entry) => <PersonRow person={entry} selected={entry.id === chosenId} onPress={() => choose(entry)} />}
    />
  );
};
