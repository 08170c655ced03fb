/*
 * Introduces the team card in three pages, and on closing may lead on to the terms. The slides are
 * static; the logic lies in `close`, which replaces the plain `dismissModal`.
 */
import { WelcomeSlide } from '@/components/slides/WelcomeSlide';
import { Card, Earn, Spend } from '@/img/scenes/teamCard';
import type { Screen } from '@/navigation/screen';
import { isAdministrator } from '@/store/shared/selectors';

export const TeamCardWelcomeSlide: Screen = ({ actions, getState, navigator, route }) => {
  // The terms open only after the dismissal has ended, so the two modals don't overlap. State is
  // read after the wait, to see card data that arrived meanwhile.
  const close = async () => {
    await navigator.dismissModal();
    const state = getState();
    if (isAdministrator(state) && !state.teamCard.data) actions.setIsOpenTeamCardTermsModal(true);
  };
  return (
    <WelcomeSlide
      screen={route.component}
      cancelHandler={close}
      doneButtonText="teamCard.welcomeSlide.done"
      slidePages={[
        {
          title: 'teamCard.welcomeSlide.first.title',
          message: 'teamCard.welcomeSlide.first.content',
          content: <Card />,
        },
        {
          title: 'teamCard.welcomeSlide.second.title',
          message: 'teamCard.welcomeSlide.second.content',
          content: <Earn />,
        },
        {
          title: 'teamCard.welcomeSlide.third.title',
          message: 'teamCard.welcomeSlide.third.content',
          content: <Spend />,
        },
      ]}
    />
  );
};
