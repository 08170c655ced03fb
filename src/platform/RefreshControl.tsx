import { RefreshControl as Native } from 'react-native';

export interface RefreshControlProps {
  refreshing: boolean;
  onRefresh: () => void;
  color: string;
  /** What a screen reader calls it. */
  name: string;
}

/** Pull down to load anew, as the phone does it. */
export const RefreshControl = ({ refreshing, onRefresh, color, name, ...rest }: RefreshControlProps) => (
  <Native
    {...rest} // the scroll view adds its own
    refreshing={refreshing}
    onRefresh={onRefresh}
    colors={[color]}
    tintColor={color}
    accessibilityLabel={name}
  />
);
