import { type ReactNode, useState } from 'react';
import type { LineupEntry } from '@/api/records';
import { Empty } from '@/components/feedback/Empty';
import { List } from '@/components/lists/List';
import { PersonRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { useField } from '@/store/kit/hooks';
import type { FormPath } from '@/store/kit/types';
import { currentEventId } from '@/store/shared/paths';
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

/** Picks one of the players in the current game's lineup for a score form. */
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
      <List
        of={{ loaded: true }}
        groups={[{ title: t('player'), rows: players }]}
        row={(entry) => <PersonRow person={entry} selected={isChosen(entry)} onPress={() => pick(entry)} />}
        empty={emptyLineupsTexts}
        onAdd={isModal ? undefined : addLineups}
      />
      {footer}
    </>
  );
}
