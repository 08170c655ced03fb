/*
 * Shows a game's recap and its weather, or an empty view when there is neither, with a button to
 * edit the recap. The recap comes with the score, the weather from the event in the store. Editing
 * is refused with a message when canWriteRecap says no.
 */
import { Text } from 'react-native';
import { ActionButton } from '@/components/buttons/ActionButton';
import { Empty } from '@/components/feedback/Empty';
import { showSnackbar } from '@/components/feedback/snackbar';
import { ScrollView } from '@/components/layout/ScrollView';
import { WeatherObservationView } from '@/components/weather/WeatherObservationView';
import { canWriteRecap } from '@/screens/shared/scores/canWriteRecap';
import { ScorePageButtons } from '@/screens/shared/scores/ScorePageButtons';
import { sportFamily } from '@/sports/families';
import { useStore } from '@/store/kit/hooks';
import { column, layoutMetrics } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import type { ScorePageProps } from './scorePages';

/** The game's report, and the weather it was played in. */
export function Recap({ score, navigator }: ScorePageProps) {
  const s = useStyles();
  const weather = useStore(({ event }) => event.data.weatherObservation);
  // For a family with hasWeatherOnMatchup the weather is left out, so a game without a recap gets
  // the empty view even if an observation exists.
  const shownWeather = sportFamily(score).hasWeatherOnMatchup ? undefined : weather;
  // A recap sent for a game without a score would store that game as 0–0, hence the check before
  // the editor opens.
  const edit = () =>
    canWriteRecap(score)
      ? void navigator.push('editRecap', { gameId: score.gameId })
      : showSnackbar('label.scoreBeforeRecap');
  return (
    <>
      <ScorePageButtons />
      {score.recap || shownWeather ? (
        <ScrollView contentContainerStyle={s.page}>
          {!!score.recap && <RecapText>{score.recap}</RecapText>}
          {shownWeather && <WeatherObservationView isCard of={shownWeather} />}
        </ScrollView>
      ) : (
        <Empty title="label.noRecap" />
      )}
      <ActionButton icon="edit" name="editRecap" onPress={edit} />
    </>
  );
}

export function RecapText({ children }: { children: string }) {
  const s = useStyles();
  return (
    <Text selectable style={s.recap}>
      {children}
    </Text>
  );
}

/**
 * The padding at the end leaves room for the action button, which is rendered outside the scroll
 * view.
 */
const useStyles = styles((colors) => ({
  page: { ...column, paddingBottom: layoutMetrics.actionButtonPaddingBottom },
  recap: { padding: 16, fontSize: 16, lineHeight: 24, color: colors.primaryText, backgroundColor: colors.content },
}));
