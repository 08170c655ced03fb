import type { Pair } from '@/api/records';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { t } from '@/i18n/t';
import { PeriodBoard, type PeriodPair } from '@/screens/shared/scores/PeriodBoard';
import { regulationInnings } from '@/sports/baseball';
import { only, useStore } from '@/store/kit/hooks';
import { isSoftballTeam } from '@/store/shared/selectors';

interface LineScoreProps {
  /** Their runs, first those of the side that batted first. */
  innings: readonly PeriodPair[];
  totals: Pair;
  /** Puts the teams before their rows, ours first or second. */
  ours?: 'top' | 'bottom';
  /** The highlighted inning, from 1. */
  focused?: number;
  onPressInning?: (inning: number) => void;
}

/** Nine innings and the total fit a small phone. */
const COLUMN_WIDTH = 27;
const AVATAR_SIZE = 30;

/** The runs by innings, with the total. A half that wasn't played is empty. */
export function LineScore({ innings, totals, ours, focused, onPressInning }: LineScoreProps) {
  const inningCount = useStore((state) => regulationInnings(isSoftballTeam(state)));
  const { teamName, teamLogo, opponent } = useStore(({ event }) =>
    only(event.data, 'teamName', 'teamLogo', 'opponent'),
  );
  const us = <Avatar size={AVATAR_SIZE} text={teamName} picture={avatarURL(teamLogo)} />;
  const them = <Avatar size={AVATAR_SIZE} text={opponent?.name ?? t('tbd')} />;
  return (
    <PeriodBoard
      periodName="inning"
      avatars={ours && (ours === 'top' ? [us, them] : [them, us])}
      periods={innings.map(([top, bottom]) => [top ?? ' ', bottom ?? ' '])}
      periodNum={inningCount}
      totals={[{ title: t('baseballScoreBoardR'), pair: totals }]}
      focused={focused}
      onPressPeriod={onPressInning}
      minColumnWidth={COLUMN_WIDTH}
      showsLast={!focused} // an editor shows the inning that it focuses
    />
  );
}
