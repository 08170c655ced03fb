import { maxTextScale } from '@/theme/maxTextScale';
import { LEAST_WIDTH, useIsNarrow } from '../rows/Row';

/** The `maxFontSizeMultiplier` of texts side by side. Large text on the smallest phones leaves them less room. */
export const useColumnScale = () => (useIsNarrow(LEAST_WIDTH) ? maxTextScale.fixed : maxTextScale.column);
