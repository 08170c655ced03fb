import { useEffect } from 'react';
import { raiseBrightness } from '@/platform/brightness';

/** Keeps the screen at full brightness while `isOn`, and no longer than the component is mounted. */
export function useFullBrightness(isOn: boolean) {
  useEffect(() => (isOn ? raiseBrightness() : undefined), [isOn]);
}
