import type { TeamRecord } from '@/api/records';
import { Section } from '@/components/layout/Form';
import { LinkRow, ValueRow } from '@/components/rows/Row';
import type { DisplayText } from '@/components/text/displayText';
import type { PlainRoute } from '@/navigation/routes';
import type { Navigator, ScreenProps } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import type { Actions } from '@/store/kit/types';

/** A row of a menu about the current team. */
export interface MenuRow {
  label: DisplayText;
  /** The value at the right: a name, a setting or a count. */
  value?: (team: TeamRecord) => string | number | undefined;
  isFor?: (team: TeamRecord) => boolean;
  /** Starts the loads of the screen that opens. */
  load?: (actions: Actions, team: TeamRecord) => void;
  /** Without it the row can't be pressed. */
  open?: PlainRoute | ((navigator: Navigator, team: TeamRecord) => unknown);
}

interface MenuRowsProps extends Pick<ScreenProps, 'actions' | 'navigator'> {
  rows: readonly MenuRow[];
}

/** Needs a current team. */
export function MenuRows({ rows, actions, navigator }: MenuRowsProps) {
  const team = useStore(({ currentTeam }) => currentTeam) as TeamRecord;
  const shown = rows.filter(({ isFor }) => !isFor || isFor(team));
  return (
    <Section menu>
      {shown.map(({ label, value, load, open }) => {
        const texts = { label, value: String(value?.(team) ?? '') };
        const key = JSON.stringify(label);
        if (!open) return <ValueRow key={key} {...texts} />;
        const press = () => {
          load?.(actions, team);
          return typeof open === 'function' ? open(navigator, team) : navigator.push(open);
        };
        return <LinkRow key={key} {...texts} onPress={press} />;
      })}
    </Section>
  );
}
