/*
 * Explains match making in three pages, finding, creating and talking, shown in the order of the
 * array by the shared `WelcomeSlide`. It sets its own text for the done button, while closing
 * simply dismisses the modal through the navigator.
 */
import { WelcomeSlide } from '@/components/slides/WelcomeSlide';
import { Create, Find, Talk } from '@/img/scenes/matchOffers';
import type { Screen } from '@/navigation/screen';

export const MatchMakingWelcomeSlide: Screen = ({ navigator, route }) => (
  <WelcomeSlide
    screen={route.component}
    cancelHandler={navigator.dismissModal}
    doneButtonText="matchmaking.welcomeSlide.done"
    slidePages={[
      {
        title: 'matchmaking.welcomeSlide.first.title',
        message: 'matchmaking.welcomeSlide.first.content',
        content: <Find />,
      },
      {
        title: 'matchmaking.welcomeSlide.second.title',
        message: 'matchmaking.welcomeSlide.second.content',
        content: <Create />,
      },
      {
        title: 'matchmaking.welcomeSlide.third.title',
        message: 'matchmaking.welcomeSlide.third.content',
        content: <Talk />,
      },
    ]}
  />
);
