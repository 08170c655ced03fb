/*
 * Describes the album in three pages, on movies, the team and followers, and leaves the layout to
 * the shared `WelcomeSlide`. `dismissModal` is passed on as a bare function, so it can't rely on
 * `this`.
 */
import { WelcomeSlide } from '@/components/slides/WelcomeSlide';
import { Follower, Movie, Team } from '@/img/scenes/album';
import type { Screen } from '@/navigation/screen';

export const AlbumWelcomeSlide: Screen = ({ navigator, route }) => (
  <WelcomeSlide
    screen={route.component}
    cancelHandler={navigator.dismissModal}
    slidePages={[
      { title: 'albumWelcomeSlide.movie.title', message: 'albumWelcomeSlide.movie.message', content: <Movie /> },
      { title: 'albumWelcomeSlide.team.title', message: 'albumWelcomeSlide.team.message', content: <Team /> },
      {
        title: 'albumWelcomeSlide.follower.title',
        message: 'albumWelcomeSlide.follower.message',
        content: <Follower />,
      },
    ]}
  />
);
