import { useWindowDimensions } from 'react-native';

/** Room for a long word. What stands beside a text goes below it rather than leaving it less. */
export const useWordWidth = () => 100 * useWindowDimensions().fontScale;
