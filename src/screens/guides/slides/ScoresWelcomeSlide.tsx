/*
 * Presents scores in three pages, on input, sharing and ranking, through the shared
 * `WelcomeSlide`. It keeps no state: the route names the screen, and the navigator's
 * `dismissModal` serves as the cancel handler.
 */
import { WelcomeSlide } from '@/components/slides/WelcomeSlide';
import { Input, Ranking, Share } from '@/img/scenes/scores';
import type { Screen } from '@/navigation/screen';

export const ScoresWelcomeSlide: Screen = ({ navigator, route }) => (
  <WelcomeSlide
    screen={route.component}
    cancelHandler={navigator.dismissModal}
    slidePages={[
      { title: 'scoresWelcomeSlide.input.title', message: 'scoresWelcomeSlide.input.message', content: <Input /> },
      { title: 'scoresWelcomeSlide.share.title', message: 'scoresWelcomeSlide.share.message', content: <Share /> },
      {
        title: 'scoresWelcomeSlide.ranking.title',
        message: 'scoresWelcomeSlide.ranking.message',
        content: <Ranking />,
      },
    ]}
  />
);
