import { Section } from '@/components/layout/Form';
import { useLateContent } from '@/components/layout/lateContent';
import { ValueRow } from '@/components/rows/Row';
import { namePeriod } from '@/sports/periods';
import { useStore } from '@/store/kit/hooks';
import { savedMeanwhile } from '@/store/scores/scoreForm';
import { readOut } from './PeriodBoard';

/** What somebody else saves of the score form's periods is shown if "Save" replaces it. */
export function SavedMeanwhile({ periodName }: { periodName: string }) {
  const form = useStore(({ scoreForm }) => scoreForm);
  const periods = savedMeanwhile(form);
  useLateContent(form.rivals.join()); // not `periods`: they also follow the user's own quick taps on "+", which all count
  if (!periods.length) return null;
  return (
    <Section menu title="label.savedMeanwhile">
      {periods.map(({ period, pair }) => (
        <ValueRow key={period} label={{ text: readOut(namePeriod(period, periodName), pair) }} />
      ))}
    </Section>
  );
}
