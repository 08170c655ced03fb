import { Platform, View, type ViewProps } from 'react-native';

/** The order for the keyboard and screen readers in a browser. Its rule in public/index.html needs a `ListScrollView`. */
const inOrder = (index: number) => ({ readingOrder: String(index) }) as object;
const marked = Platform.OS === 'web' && ({ dataSet: { cell: '' } } as object);

/**
 * The `CellRendererComponent` of each long list, which mounts its rows in any order. Each row lies above the one before
 * it, whose bottom edge its top border covers.
 */
export const Cell = ({ index, style, ...props }: ViewProps & { index: number }) => (
  <View {...props} {...marked} style={[style, { zIndex: index }, marked && inOrder(index)]} />
);
