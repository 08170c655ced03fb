import {
  type ComponentRef,
  createContext,
  createRef,
  type ReactNode,
  useContext,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { View } from 'react-native';
import { appConstants } from '@/config/appConstants';
import { capture } from '@/platform/viewShot';
import { useTheme } from '@/theme/theme';

/** Takes the picture of the matchup page that is on show: an empty string if it failed. */
export const ScorePictureContext = createContext(createRef<() => Promise<string>>());

interface ScorePictureProps {
  children: ReactNode;
  /** What the picture shows below them. The page may have it in other places. */
  more?: ReactNode;
}

/** Marks the part of a matchup page that the score screen shares as a picture. */
export function ScorePicture({ children, more }: ScorePictureProps) {
  const { background } = useTheme();
  const picture = useRef<ComponentRef<typeof View>>(null);
  const height = useRef<number>(undefined);
  const [isWhole, setWhole] = useState(false);
  const noteWhole = useRef(() => {});
  useEffect(() => {
    if (isWhole) noteWhole.current();
    return () => noteWhole.current(); // the page may be left before all is drawn
  }, [isWhole]);
  useImperativeHandle(useContext(ScorePictureContext), () => async () => {
    if (!more) return capture(picture);
    if (!isWhole)
      await new Promise<void>((resolve) => {
        noteWhole.current = resolve;
        setWhole(true);
      });
    await new Promise((resolve) => setTimeout(resolve, appConstants.DRAWING_TIME));
    return capture(picture).finally(() => setWhole(false));
  });
  return (
    <View
      // What is added for the picture is out of sight, and moves nothing.
      style={isWhole && { height: height.current, overflow: 'hidden' }}
      onLayout={({ nativeEvent }) => {
        height.current = nativeEvent.layout.height;
      }}
    >
      <View ref={picture} collapsable={false} style={{ backgroundColor: background }}>
        {children}
        {isWhole && more}
      </View>
    </View>
  );
}
