import { useState } from 'react';
import { AccessibilityInfo } from 'react-native';
import { useAwaited } from '@/utils/useAwaited';

/** Whether the user has asked the system for less motion. Undefined until that is known. */
export const useReducedMotion = () => useAwaited(useState(() => AccessibilityInfo.isReduceMotionEnabled())[0]);
