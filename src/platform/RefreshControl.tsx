import { RefreshControl as Native } from 'react-native';

export interface RefreshControlProps {
  refreshing: boolean;
  onRefresh: () => void;
  color: string;
  /** Of the disc behind the spinner, which iOS doesn't have. */
  background: string;
  /** The accessibility label. */
  name: string;
}

/** The system's pull to refresh. */
export const RefreshControl = ({ refreshing, onRefresh, color, background, name, ...rest }: RefreshControlProps) => (
  <Native
    {...rest} // props that the scroll view injects
    refreshing={refreshing}
    onRefresh={onRefresh}
    colors={[color]}
    progressBackgroundColor={background}
    tintColor={color}
    accessibilityLabel={name}
  />
);
