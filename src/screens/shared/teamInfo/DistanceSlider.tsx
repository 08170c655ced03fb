import { Pressable } from 'react-native';
import { confirm } from '@/components/dialogs/dialogs';
import { Slider, type SliderProps } from '@/components/fields/Slider';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { isSettedCity, isSettedPlaceId } from '@/sports/team';
import { useAppStore, useStore } from '@/store/kit/hooks';

/** Picks a distance in kilometres from the team's place. Without a place, a press offers to set it. */
export function DistanceSlider({ navigator, ...slider }: Omit<SliderProps, 'min'> & Pick<ScreenContext, 'navigator'>) {
  const { actions, getState } = useAppStore();
  const hasPlace = useStore(({ currentTeam }) => isSettedPlaceId(currentTeam));
  if (hasPlace) return <Slider {...slider} min={1} />;
  const fixed = <Slider {...slider} min={1} max={1} disabled />;
  if (slider.disabled) return fixed;
  return (
    <Pressable
      role="button"
      aria-label={t('matchmaking.filter.teamLocationSetButton')}
      onPress={() => askForPlace({ actions, getState, navigator })}
    >
      {fixed}
    </Pressable>
  );
}

/** A city that was typed by hand has no coordinates to measure from. */
function askForPlace(context: ScreenContext) {
  const [title, message, yes] = isSettedCity(context.getState().currentTeam)
    ? (['teamPlaceIdNotSetTitle', 'teamPlaceIdNotSetContent', 'teamLocationResetButton'] as const)
    : (['teamLocationNotSetTitle', 'teamLocationNotSetContent', 'teamLocationSetButton'] as const);
  confirm(t(`matchmaking.filter.${message}`), () => context.navigator.showModal('editTeamProfile'), {
    title: `matchmaking.filter.${title}`,
    yes: `matchmaking.filter.${yes}`,
  });
}
