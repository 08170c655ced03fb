import { createContext, useContext } from 'react';
import { type BarButton, type TopBarHandlers, useTopBar } from '@/navigation/useTopBar';

/** True inside the page that the score screen shows, while the score is saved: a new score has no buttons. */
export const HasTopBarContext = createContext(false);

interface ScorePageButtonsProps extends TopBarHandlers {
  buttons?: readonly BarButton[];
}

/** A score page's buttons in the top bar, after the score's menu. They are there while the page is on show. */
export const ScorePageButtons = (props: ScorePageButtonsProps) =>
  useContext(HasTopBarContext) ? <Buttons {...props} /> : null;

function Buttons({ buttons = [], ...handlers }: ScorePageButtonsProps) {
  useTopBar({ right: ['kebabMenu', ...buttons], ...handlers });
  return null;
}
