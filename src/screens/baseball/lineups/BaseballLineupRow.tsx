/*
 * Shows one player as a row with two actions: a press on the row calls `onPress`, and the delete
 * action behind the swipe calls `onDelete`. The row changes nothing itself, so the list that
 * renders it decides what both do.
 */
import { Avatar } from '@/components/icons/Avatar';
import { ItemRow } from '@/components/rows/ItemRow';
import { LEAST_WIDTH, useIsNarrow } from '@/components/rows/Row';
import { SwipeRow } from '@/components/rows/SwipeRow';
import { positionLabel } from '@/sports/baseball';
import type { LineupRow } from '@/store/baseball/lineupRows';
import { thumbnail } from '@/utils/images';
import { BattingOrder } from '../BattingOrder';

interface BaseballLineupRowProps {
  player: LineupRow;
  index: number;
  isSoftball: boolean;
  onPress: () => void;
  onDelete: () => void;
}

/**
 * Joins the parts that aren't empty: 'Ana' and '7' give "Ana #7", 'Ana' and '' give "Ana". A
 * missing part leaves neither a stray space nor a lone "#".
 */
export const nameWithNumber = ({ playerName, number }: Pick<LineupRow, 'playerName' | 'number'>) =>
  [playerName, number && `#${number}`].filter(Boolean).join(' ');

/** A player of a lineup that is being edited. */
export function BaseballLineupRow({ player, index, isSoftball, onPress, onDelete }: BaseballLineupRowProps) {
  // On a narrow screen the picture gives way, and the batting order stays.
  const isNarrow = useIsNarrow(LEAST_WIDTH);
  return (
    <SwipeRow name="delete" of={nameWithNumber(player)} onPress={onDelete}>
      <ItemRow
        title={nameWithNumber(player)}
        detail={positionLabel(player.position, isSoftball)}
        avatar={
          <>
            <BattingOrder player={player} index={index} />
            {!isNarrow && <Avatar picture={thumbnail(player.playerProfileImage)} />}
          </>
        }
        onPress={onPress}
      />
    </SwipeRow>
  );
}
