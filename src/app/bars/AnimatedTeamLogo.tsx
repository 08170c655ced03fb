/*
 * Opens the drawer from the top bar. The store decides on the look: a plain menu icon without a
 * team, otherwise the logo, which wobbles while `isCircleAnimation` is set and no tour is running.
 * Opening the menu also ends the animation.
 */
import { Pressable } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { t } from '@/i18n/t';
import { coachMarkTarget } from '@/screens/shared/guides/coachMarkTarget';
import { useStore } from '@/store/kit/hooks';
import { useTheme } from '@/theme/theme';
import { useHost } from '../host/HostContext';
import { CircleRotatedMenu } from './CircleRotatedMenu';

/** The team's logo, which opens the side menu. It is animated while the menu has a row that the user hasn't seen. */
export function AnimatedTeamLogo() {
  const { openDrawer, store } = useHost();
  const { navigationTitle } = useTheme();
  const { id, name, logo } = useStore(({ currentTeam }) => currentTeam);
  const isAnimated = useStore(({ drawer }) => drawer.isCircleAnimation);
  const isTour = useStore(({ coachmarks }) => coachmarks.isCoachMarks);
  const open = () => {
    openDrawer();
    // Tests the flag alone and not the tour, so opening the menu during a tour ends the animation
    // too, even though the logo stood still.
    if (!isAnimated) return;
    store.actions.hideCircleAnimation();
    void store.actions.setShownCircleAnimation();
  };
  // Has to stay below the hooks, which must run in the same order in every render, with or without
  // a team.
  if (!id) return <IconButton icon="menu" name={t('label.menu')} color={navigationTitle} onPress={open} />;
  const picture = <TeamLogo logo={logo} name={name} size={32} />;
  return (
    <Pressable
      ref={coachMarkTarget('drawerButton')}
      accessibilityRole="button"
      accessibilityLabel={t('label.menu')}
      style={{ width: 48, height: 48, alignItems: 'center', justifyContent: 'center' }}
      onPress={open}
    >
      {isAnimated && !isTour ? <CircleRotatedMenu>{picture}</CircleRotatedMenu> : picture}
    </Pressable>
  );
}
