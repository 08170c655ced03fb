import { createContext, useContext } from 'react';

/** In a list: what tells a card from the others. Screen readers hear it with the names of the card's buttons. */
export const CardTitleContext = createContext('');

export function useNameOnCard(name: string) {
  const title = useContext(CardTitleContext);
  return title ? `${name}: ${title}` : name;
}
