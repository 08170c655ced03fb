import { Platform, View, type ViewProps } from 'react-native';

/** In a browser the keyboard and screen readers follow this order, for which public/index.html prepares the parent. */
const inOrder = (index: number) => ({ readingOrder: String(index) }) as object;
const marked = Platform.OS === 'web' && ({ dataSet: { cell: '' } } as object);

/**
 * The `CellRendererComponent` of each long list, which mounts its rows in any order. Each row lies above the one before
 * it, whose bottom edge its top border covers.
 */
export const Cell = ({ index, style, ...props }: ViewProps & { index: number }) => (
  <View {...props} {...marked} style={[style, { zIndex: index }, marked && inOrder(index)]} />
);
