import { Fragment, type ReactNode } from 'react';
import { Text } from 'react-native';
import type { NullInt64 } from '@/api/records';
import { AddButton } from '@/components/buttons/ActionButton';
import { ScrollPage } from '@/components/layout/ScrollPage';
import { LabelledControls, Row } from '@/components/rows/Row';
import { useStore } from '@/store/kit/hooks';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { PeriodTabs, usePeriod } from './PeriodTabs';
import { SavingNotice } from './SavingNotice';
import { SideSwitch } from './SideSwitch';
import { StaleScoreNotice } from './StaleScoreNotice';

/** What a list shows: a period, 0 for the whole game, and a side, as the index into the score's pairs. */
export interface ListPage {
  period: number;
  side: 0 | 1;
}

/** The entries of that side and period. The whole game has those of all periods. */
export const entriesOn = <Entry extends { period: number; teamId: NullInt64; opponentId: NullInt64 }>(
  entries: readonly Entry[] = [],
  { period, side }: ListPage,
) => entries.filter((entry) => (side ? entry.opponentId : entry.teamId).Valid && (!period || entry.period === period));

interface EntryListProps {
  /** The number of tabs, with the whole game's. */
  tabCount: number;
  periodLabel: (period: number) => string;
  /** Usually `SummaryRow`s and an `EntryTable`. */
  children: (page: ListPage) => ReactNode;
  /** Gets the first period for the whole game. */
  onAdd?: (period: number, isOpponent: boolean) => void;
}

/** The page of one kind's entries, by side and period. */
export function EntryList({ tabCount, periodLabel, children, onAdd }: EntryListProps) {
  const period = usePeriod(tabCount);
  const isFlipped = useStore((state) => state.isFlipped);
  const page: ListPage = { period, side: isFlipped ? 1 : 0 };
  return (
    <>
      <StaleScoreNotice />
      <ScrollPage>
        <SideSwitch />
        <PeriodTabs count={tabCount} label={periodLabel} />
        <Fragment key={`${page.side} ${period}`}>{children(page)}</Fragment>
      </ScrollPage>
      <SavingNotice />
      {onAdd && <AddButton onPress={() => onAdd(period || 1, isFlipped)} />}
    </>
  );
}

/** A figure of the side and period on show, above the entries. */
export function SummaryRow({ label, value }: { label: string; value?: string }) {
  const s = useStyles();
  return (
    <Row>
      <LabelledControls text={label}>
        <Text maxFontSizeMultiplier={maxTextScale.line} style={s.value}>
          {value}
        </Text>
      </LabelledControls>
    </Row>
  );
}

const useStyles = styles((colors) => ({
  value: { fontSize: 26, lineHeight: 34, fontWeight: '700', color: colors.primaryText },
}));
