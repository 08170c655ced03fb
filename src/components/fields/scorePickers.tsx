import type { GameSettings, ScoreMethod, ScoreSetting } from '@/api/records';
import { getPeriodChoices, getScoreMethodChoices } from '@/sports/periods';
import { useAppStore } from '@/store/kit/hooks';
import { ChoiceField } from './ChoiceRow';

interface PeriodPickerProps {
  score: { sportId: number; gameStartsAt?: string | null };
  scoreSetting: ScoreSetting;
  gameSettings: GameSettings;
  value: number;
  onChange: (period: number) => void;
}

/** Picks the half, quarter, inning or bout of a score entry, depending on the sport. */
export const PeriodPicker = ({ score, scoreSetting, gameSettings, ...field }: PeriodPickerProps) => (
  <ChoiceField {...getPeriodChoices(score, scoreSetting, gameSettings)} {...field} />
);

interface ScoreMethodPickerProps {
  sportId: number;
  methods: readonly ScoreMethod[];
  /** The method's id. Defaults to the first method. */
  value?: number;
  /** When editing a saved point, also writes the method's id and name to `formData`. */
  edit?: boolean;
}

/** Picks how a point was scored in a combat sport. */
export function ScoreMethodPicker({ sportId, methods, value, edit }: ScoreMethodPickerProps) {
  const { actions } = useAppStore();
  const choose = (method: ScoreMethod) => {
    actions.change('generalScore.scoreMethod', method);
    if (!edit) return;
    actions.change('generalScore.formData.scoreMethodId', method.id);
    actions.change('generalScore.formData.scoreMethodName', method.name);
  };
  const chosen = value ? methods.find(({ id }) => id === value) : methods[0];
  return (
    <ChoiceField
      label="scoreMethod"
      choices={getScoreMethodChoices(sportId, methods)}
      value={chosen}
      onChange={choose}
    />
  );
}
