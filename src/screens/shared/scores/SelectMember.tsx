import { type ReactNode, useDeferredValue, useState } from 'react';
import { ScrollView } from 'react-native';
import type { LineupEntry } from '@/api/records';
import { AddButton } from '@/components/buttons/ActionButton';
import { Empty } from '@/components/feedback/Empty';
import { Section } from '@/components/layout/Form';
import { PersonRow } from '@/components/rows/ItemRow';
import type { ScreenContext } from '@/navigation/screen';
import { useField } from '@/store/kit/hooks';
import type { FormPath } from '@/store/kit/types';
import { currentEventId } from '@/store/shared/paths';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { emptyLineupsTexts } from './emptyLineupsTexts';
import { useOwnScore } from './useOwnScore';

interface SelectMemberProps extends ScreenContext {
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

/** About as many as a phone shows without scrolling. */
const FIRST_ROW_COUNT = 9;

/**
 * Picks one of the players in the current game's lineup for a score form. It opens in the middle of a game and a lineup
 * is short, so it isn't a `List`, which lays its rows out in several passes before it shows any.
 */
export function SelectMember({
  model,
  excludeIds = [],
  isModal,
  footer,
  onPressSelectMember,
  ...context
}: SelectMemberProps) {
  const { navigator } = context;
  const [gameId] = useState(() => currentEventId(context.getState()));
  const { score, placeholder } = useOwnScore(context, gameId);
  const [chosen, choose] = useField<Pick<LineupEntry, 'teamMemberId'> | undefined>(model);
  const showsAll = useDeferredValue(true, false);
  if (!score) return placeholder;

  const isChosen = ({ teamMemberId }: LineupEntry) => teamMemberId === chosen?.teamMemberId;
  const players = (score.lineupsByTypes?.player ?? []).filter(
    (entry) => isChosen(entry) || !excludeIds.includes(entry.teamMemberId),
  );
  const addLineups = () =>
    isModal ? navigator.showModal('selectLineups', { isModal, isSaveButton: true }) : navigator.push('selectLineups');
  if (!players.length) return <Empty {...emptyLineupsTexts} onPress={addLineups} />;

  function pick(entry: LineupEntry) {
    const next = isModal && isChosen(entry) ? undefined : entry;
    onPressSelectMember?.(!!next);
    choose(next);
    if (!isModal) void navigator.pop();
  }
  return (
    <>
      <ScrollView contentContainerStyle={!isModal && { paddingBottom: layoutMetrics.actionButtonPaddingBottom }}>
        <Section title="player">
          {players.slice(0, showsAll ? undefined : FIRST_ROW_COUNT).map((entry) => (
            <PersonRow key={entry.id} person={entry} selected={isChosen(entry)} onPress={() => pick(entry)} />
          ))}
        </Section>
      </ScrollView>
      {!isModal && <AddButton onPress={addLineups} />}
      {footer}
    </>
  );
}
