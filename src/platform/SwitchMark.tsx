import { Switch } from 'react-native';

export interface SwitchMarkProps {
  on: boolean;
  color: string;
}

/** The system's switch, for display only: the row around it handles the press. */
export const SwitchMark = ({ on, color }: SwitchMarkProps) => (
  <Switch
    value={on}
    tabIndex={-1}
    trackColor={{ true: color, false: 'rgba(120, 120, 128, 0.4)' }}
    thumbColor="#ffffff"
    ios_backgroundColor="rgba(120, 120, 128, 0.4)"
  />
);
