import type { FormPath } from '@/store/kit/types';
import type { Navigator } from '../screen';

/** Opens the list of one side's players in a game of an individual sport. The chosen one is written to `model`. */
export const openGamePlayerPicker = (navigator: Navigator, gameId: number, model: FormPath, isOpponent: boolean) =>
  navigator.push(isOpponent ? 'selectOpponentPlayer' : 'selectPlayer', {
    gameId,
    model,
    isSelectOpponentPlayer: isOpponent,
  });
