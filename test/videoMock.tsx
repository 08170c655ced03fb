// Stands in for platform/Video. Tests read a player's props and fire its events: `getByTestId('video')`.
import { useImperativeHandle } from 'react';
import { View } from 'react-native';
import type { VideoProps } from '@/platform/Video';

export const seek = jest.fn<void, [seconds: number]>();

export function Video({ ref, ...props }: VideoProps) {
  useImperativeHandle(ref, () => ({ seek }));
  return <View testID="video" {...(props as object)} />;
}
