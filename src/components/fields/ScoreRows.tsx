import type { GameSettings, ScoreMethod, ScoreSetting } from '@/api/records';
import { periodsOf, scoreMethodsOf } from '@/sports/periods';
import { useAppStore } from '@/store/kit/use';
import { ChoiceField } from './ChoiceRow';

interface PeriodRowProps {
  score: { sportId: number; gameStartsAt?: string | null };
  scoreSetting: ScoreSetting;
  gameSettings: GameSettings;
  value: number;
  onChange: (period: number) => void;
}

/** The half, quarter, inning or bout that an entry of the score belongs to, as the sport counts them. */
export const PeriodRow = ({ score, scoreSetting, gameSettings, ...field }: PeriodRowProps) => (
  <ChoiceField {...periodsOf(score, scoreSetting, gameSettings)} {...field} />
);

interface ScoreMethodRowProps {
  sportId: number;
  methods: readonly ScoreMethod[];
  /** An id; the first method where there is none. */
  value?: number;
  /** The form of a saved point, which keeps id and name too. */
  edit?: boolean;
}

/** How the point of a bout was made. */
export function ScoreMethodRow({ sportId, methods, value, edit }: ScoreMethodRowProps) {
  const { actions } = useAppStore();
  const choose = (method: ScoreMethod) => {
    actions.change('generalScore.scoreMethod', method);
    if (!edit) return;
    actions.change('generalScore.formData.scoreMethodId', method.id);
    actions.change('generalScore.formData.scoreMethodName', method.name);
  };
  const chosen = value ? methods.find(({ id }) => id === value) : methods[0];
  return (
    <ChoiceField label="scoreMethod" choices={scoreMethodsOf(sportId, methods)} value={chosen} onChange={choose} />
  );
}
