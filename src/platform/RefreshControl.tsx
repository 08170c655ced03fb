import { RefreshControl as Native } from 'react-native';

export interface RefreshControlProps {
  refreshing: boolean;
  onRefresh: () => void;
  color: string;
  /** The accessibility label. */
  name: string;
}

/** The system's pull to refresh. */
export const RefreshControl = ({ refreshing, onRefresh, color, name, ...rest }: RefreshControlProps) => (
  <Native
    {...rest} // props that the scroll view injects
    refreshing={refreshing}
    onRefresh={onRefresh}
    colors={[color]}
    tintColor={color}
    accessibilityLabel={name}
  />
);
