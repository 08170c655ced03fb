import { useLayoutEffect } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { List } from '@/components/lists/List';
import { toMemberGroups } from '@/components/lists/toMemberGroups';
import { PersonRow } from '@/components/rows/ItemRow';
import type { TextKey } from '@/i18n/t';
import { useOnFocus } from '@/navigation/focus';
import type { ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import type { LoadedScore } from '@/store/scores/scoreSlice';
import type { ChosenPlayer } from '@/store/teams/teamMembers';

interface LineupPickerProps extends ScreenContext {
  score: LoadedScore;
  button: TextKey;
  /** The ticked members. Undefined until the user changes something: the saved lineup is ticked then. */
  ticked: readonly ChosenPlayer[] | undefined;
  onChange: (ticked: ChosenPlayer[]) => void;
  onSaved: () => unknown;
}

/** Ticks the members and guests who took part in a game, and saves them as its lineup. */
export function LineupPicker({ score, button, ticked, onChange, onSaved, actions, getState }: LineupPickerProps) {
  const members = useStore(({ teamMembers }) => teamMembers);
  const load = () => void actions.fetchTeamMembersAndGuests();
  useLayoutEffect(() => void actions.fetchTeamMembersAndGuests(), [actions]);
  useOnFocus(() => getState().teamMembers.loaded || getState().teamMembers.loading || load());

  const ids = ticked?.map(({ id }) => id) ?? (score.lineups ?? []).map(({ teamMemberId }) => teamMemberId);
  const rows = Object.values(members.data).flat();
  const toggle = (id: number) => onChange(rows.filter((row) => ids.includes(row.id) !== (row.id === id)));

  const { save, isSaving } = useSave({
    keys: ['teamMembers'],
    closes: 'never',
    send() {
      actions.selectTeamMembers(ids);
      return actions.updateLineups(score);
    },
    onSaved,
  });
  const canSave = members.loaded && !members.loading && rows.some(({ id }) => ids.includes(id));
  useTopBar({ right: canSave ? [{ text: button, disabled: isSaving }] : [], onPressAction: save });

  if (isSaving) return <LoadingSpinner />;
  return (
    <List
      of={members}
      groups={members.loaded ? toMemberGroups(members.data) : []}
      row={(member) => (
        <PersonRow person={member} selected={ids.includes(member.id)} onPress={() => toggle(member.id)} />
      )}
      empty={{ title: 'emptyMembersTitle' }}
      onRefresh={load}
    />
  );
}
