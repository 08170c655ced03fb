import { memo, type ReactNode } from 'react';
import type { LineupEntry } from '@/api/records';
import { AddButton } from '@/components/buttons/ActionButton';
import { Empty } from '@/components/feedback/Empty';
import { Section } from '@/components/layout/Form';
import { ScrollView } from '@/components/layout/ScrollView';
import { PersonRow } from '@/components/rows/ItemRow';
import type { ScreenContext } from '@/navigation/screen';
import { useField } from '@/store/kit/hooks';
import type { FormPath } from '@/store/kit/types';
import { column, layoutMetrics } from '@/theme/layoutMetrics';
import { emptyLineupsTexts } from './emptyLineupsTexts';
import { useOwnScore } from './useOwnScore';

interface SelectMemberProps extends ScreenContext {
  gameId: number;
  /** The store path that receives the chosen lineup entry. The entry with its `teamMemberId` is marked. */
  model: FormPath;
  /** The members who have another role in the same entry, such as the scorer while the assist is picked. */
  excludeIds?: readonly (number | undefined)[];
  /** A tap chooses or unchooses in place. Otherwise it chooses and goes back. */
  isModal?: boolean;
  /** Shown below the players. */
  footer?: ReactNode;
  onPressSelectMember?: (isChosen: boolean) => unknown;
}

/**
 * Picks one of the players in a game's lineup for a score form. It has to answer at once during a game and a
 * lineup is short, so it isn't a `List`, which measures its rows after every render.
 */
export function SelectMember({
  gameId,
  model,
  excludeIds = [],
  isModal,
  footer,
  onPressSelectMember,
  ...context
}: SelectMemberProps) {
  const { navigator } = context;
  const { score, placeholder } = useOwnScore(context, gameId);
  const [chosen, choose] = useField<Pick<LineupEntry, 'teamMemberId'> | undefined>(model);
  function pick(entry: LineupEntry, wasChosen: boolean) {
    const next = isModal && wasChosen ? undefined : entry;
    onPressSelectMember?.(!!next);
    choose(next);
    if (!isModal) void navigator.pop();
  }
  if (!score) return placeholder;

  const isChosen = ({ teamMemberId }: LineupEntry) => teamMemberId === chosen?.teamMemberId;
  const players = (score.lineupsByTypes?.player ?? []).filter(
    (entry) => isChosen(entry) || !excludeIds.includes(entry.teamMemberId),
  );
  const addLineups = () =>
    isModal
      ? navigator.showModal('selectLineups', { gameId, isModal, isSaveButton: true })
      : navigator.push('selectLineups', { gameId });
  if (!players.length) return <Empty {...emptyLineupsTexts} onPress={addLineups} />;

  return (
    <>
      <ScrollView
        contentContainerStyle={[column, !isModal && { paddingBottom: layoutMetrics.actionButtonPaddingBottom }]}
      >
        <Section title="player">
          {players.map((entry) => (
            <PlayerRow key={entry.id} entry={entry} isChosen={isChosen(entry)} onPick={pick} />
          ))}
        </Section>
      </ScrollView>
      {!isModal && <AddButton onPress={addLineups} />}
      {footer}
    </>
  );
}

interface PlayerRowProps {
  entry: LineupEntry;
  isChosen: boolean;
  onPick: (entry: LineupEntry, wasChosen: boolean) => void;
}

/** Compares the entry by value, because every reload of the score brings new ones. */
const PlayerRow = memo(
  ({ entry, isChosen, onPick }: PlayerRowProps) => (
    <PersonRow person={entry} selected={isChosen} onPress={() => onPick(entry, isChosen)} />
  ),
  (a, b) => a.isChosen === b.isChosen && a.onPick === b.onPick && JSON.stringify(a.entry) === JSON.stringify(b.entry),
);
