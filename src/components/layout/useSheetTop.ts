import { Platform, useWindowDimensions } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';

/**
 * What to add to a height from `measureInWindow`. An iPhone's sheet ends with the window, but starts below its top, and
 * React Native measures only inside the sheet.
 */
export function useSheetTop(): number {
  const { height: windowHeight } = useWindowDimensions();
  const { height: pageHeight } = useSafeAreaFrame();
  return Platform.OS === 'ios' ? windowHeight - pageHeight : 0;
}
