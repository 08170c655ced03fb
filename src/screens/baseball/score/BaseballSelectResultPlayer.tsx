import { useState } from 'react';
import { Empty } from '@/components/feedback/Empty';
import { Avatar } from '@/components/icons/Avatar';
import { Note } from '@/components/layout/Form';
import { List } from '@/components/lists/List';
import { PersonRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useTopBar } from '@/navigation/useTopBar';
import { positionLabel } from '@/sports/baseball';
import { isSoftball } from '@/sports/sports';
import { useStore } from '@/store/kit/hooks';
import type { ResultPlayerSlot } from '@/store/scores/scoreForm';
import { thumbnail } from '@/utils/images';
import { BattingOrder } from '../BattingOrder';
import type { OurResult } from './formTotals';

interface SelectResultPlayerParams {
  gameId: number;
  slot: ResultPlayerSlot;
  /** The game's result for our team. It decides whose lineup is offered. */
  result: OurResult;
}

/** Picks the player for one of the score form's result players. A second tap takes the choice back. */
export const BaseballSelectResultPlayer: Screen<SelectResultPlayerParams> = ({ route, actions, navigator, getState }) => {
  const { gameId, slot, result } = route;
  const credited = useStore(({ scoreForm }) => scoreForm.baseballResultPlayer[slot]);
  const [chosenId, setChosenId] = useState(credited.Valid ? credited.Int64 : 0);
};
