/*
 * Shows a team's totals for one period as sections of big figures and labelled rows, with ads
 * between them. `totalsSections` makes the sections from the sport and the record, and this view
 * only lays them out. The refresh props go on to the form untouched.
 */
import { Fragment } from 'react';
import type { StatsSummary } from '@/api/records';
import { Form, Section } from '@/components/layout/Form';
import { ValueRow } from '@/components/rows/Row';
import { AdBanner } from '@/screens/shared/ads/adViews';
import { BigFigures } from '@/screens/shared/stats/BigFigures';
import { useStore } from '@/store/kit/hooks';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { totalsSections } from './totals';

interface TeamStatsProps {
  record: StatsSummary;
  refreshing: boolean;
  onRefresh: () => void;
}

/** The team's totals. */
export function TeamStats({ record, ...refresh }: TeamStatsProps) {
  const sportId = useStore(({ currentTeam }) => currentTeam.sportId);
  const margin = { top: layoutMetrics.marginSizeM };
  // Sections are keyed by title, and one without a title by `rates`, so at most one may lack it.
  // An ad goes above a section only if that has both a title and rows.
  return (
    <Form {...refresh}>
      <AdBanner place="statsTopBanner" margin={margin} />
      {totalsSections({ sportId }, record).map(({ title, band, rows }) => (
        <Fragment key={title ?? 'rates'}>
          {title && rows && <AdBanner place="statsSectionBanner" margin={margin} />}
          <Section menu title={title}>
            {band && <BigFigures figures={band} />}
            {rows?.map(({ label, value }) => (
              <ValueRow key={label} label={{ text: label }} value={value} />
            ))}
          </Section>
        </Fragment>
      ))}
      <AdBanner place="statsSectionBanner" margin={margin} />
    </Form>
  );
}
