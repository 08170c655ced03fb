/*
 * Maps each slot of a credited player to its label and its short badge, where `satisfies` makes a
 * forgotten slot a type error and `as const` keeps the literal keys.
 */
import type { DisplayText } from '@/components/text/displayText';
import type { ResultPlayerSlot } from '@/store/scores/scoreForm';

export const resultPlayerTexts = {
  win: { label: 'winPitcher', badge: 'winIconText' },
  loss: { label: 'lossPitcher', badge: 'lossIconText' },
  save: { label: 'savePitcher', badge: { text: 'S' } },
  gameWinningRBI: { label: 'gameWinningRBI', badge: 'rbiIconText' },
} as const satisfies Record<ResultPlayerSlot, { label: DisplayText; badge: DisplayText }>;
