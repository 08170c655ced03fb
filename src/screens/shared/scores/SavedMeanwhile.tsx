import { Section } from '@/components/layout/Form';
import { ValueRow } from '@/components/rows/Row';
import { namePeriod } from '@/sports/periods';
import { useStore } from '@/store/kit/hooks';
import { savedMeanwhile } from '@/store/scores/scoreForm';
import { readOut } from './PeriodBoard';

/** What somebody else saves of the score form's periods is shown if "Save" replaces it. */
export function SavedMeanwhile({ periodName }: { periodName: string }) {
  const periods = savedMeanwhile(useStore(({ scoreForm }) => scoreForm));
  if (!periods.length) return null;
  return (
    <Section menu title="label.scoreSavedMeanwhile">
      {periods.map(({ period, pair }) => (
        <ValueRow key={period} label={{ text: readOut(namePeriod(period, periodName), pair) }} />
      ))}
    </Section>
  );
}
