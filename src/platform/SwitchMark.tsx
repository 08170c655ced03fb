import { Switch } from 'react-native';

export interface SwitchMarkProps {
  on: boolean;
  color: string;
}

/** A switch as the phone draws it. It shows a state and takes no touches: the row around it does. */
export const SwitchMark = ({ on, color }: SwitchMarkProps) => (
  <Switch
    value={on}
    focusable={false}
    trackColor={{ true: color, false: 'rgba(120, 120, 128, 0.4)' }}
    thumbColor="#ffffff"
    ios_backgroundColor="rgba(120, 120, 128, 0.4)"
  />
);
