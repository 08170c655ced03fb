/*
 * Draws a red heart spread roughly evenly around its origin, so scaling or turning it leaves it in
 * place.
 */
import { Path } from 'react-native-svg';
import { useInk } from '../ink';
import { type Place, placed } from './place';

/** 24 across. */
export function Heart(place: Place) {
  const { red } = useInk();
  return (
    <Path
      transform={placed(place)}
      d="M0 10.5C-7 5 -12 0.5 -12 -4.5C-12 -11.5 -3.5 -12.5 0 -6C3.5 -12.5 12 -11.5 12 -4.5C12 0.5 7 5 0 10.5Z"
      fill={red}
    />
  );
}
