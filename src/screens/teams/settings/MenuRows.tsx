import type { TeamRecord } from '@/api/records';
import { Section } from '@/components/layout/Form';
import { LinkRow, ValueRow } from '@/components/rows/Row';
import type { DisplayText } from '@/components/text/displayText';
import type { PlainRoute } from '@/navigation/routes';
import type { Navigator } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';

/** A row of a menu about the current team. */
export interface MenuRow {
  label: DisplayText;
  /** The value at the right: a name, a setting or a count. */
  value?: (team: TeamRecord) => string | number | undefined;
  isFor?: (team: TeamRecord) => boolean;
  /** Without it the row can't be pressed. */
  open?: PlainRoute | ((navigator: Navigator, team: TeamRecord) => unknown);
}

interface MenuRowsProps {
  navigator: Navigator;
  rows: readonly MenuRow[];
}

/** Needs a current team. */
export function MenuRows({ rows, navigator }: MenuRowsProps) {
  const team = useStore(({ currentTeam }) => currentTeam) as TeamRecord;
  const shown = rows.filter(({ isFor }) => !isFor || isFor(team));
  return (
    <Section menu>
      {shown.map(({ label, value, open }) => {
        const texts = { label, value: String(value?.(team) ?? '') };
        const key = JSON.stringify(label);
        if (!open) return <ValueRow key={key} {...texts} />;
        const press = () => (typeof open === 'function' ? open(navigator, team) : navigator.push(open));
        return <LinkRow key={key} {...texts} onPress={press} />;
      })}
    </Section>
  );
}
