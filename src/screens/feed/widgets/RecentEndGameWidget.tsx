/*
 * Asks for the score of the team's last game while it has none, and renders nothing otherwise.
 * unscoredGameOf picks the game from the store, formatGameTime puts its start into words, and the
 * button hands the game's id to openFinalScore. Once the store holds a score for the game, the
 * widget disappears by itself.
 */
import dayjs from 'dayjs';
import { Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { useColumnScale } from '@/components/text/useColumnScale';
import { t } from '@/i18n/t';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import type { ScreenContext } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import type { RecentEndGame } from '@/store/scores/recentResults';
import { styles } from '@/theme/theme';
import { useTimeDependent } from '@/utils/useTimeDependent';
import { Widget } from './Widget';

/** "Today 18:00" */
export function formatGameTime({ startsAt, allDay }: Pick<RecentEndGame, 'startsAt' | 'allDay'>) {
  const start = dayjs(startsAt);
  // Compares calendar days, not spans of 24 hours: a game at 23:50 is 'Yesterday' twenty minutes
  // later, at 00:10.
  const isOn = (day: dayjs.Dayjs) => start.isSame(day, 'day');
  // Today and yesterday get a word and other days the date, including days still to come.
  const day = isOn(dayjs())
    ? t('recentEndGamesWidget.today')
    : isOn(dayjs().subtract(1, 'day'))
      ? t('recentEndGamesWidget.yesterday')
      : start.format('YYYY/MM/DD (ddd)');
  // An all-day game has no meaningful hour, so 'Yesterday 18:00' becomes just 'Yesterday'.
  return allDay ? day : `${day} ${start.format('HH:mm')}`;
}

/** The last game, if it has no score yet. */
export const unscoredGameOf = ({ recentEndGames: { loaded, data } }: RootState) =>
  loaded && data[0]?.opponentName && !data[0].finalScore ? data[0] : undefined;

/** Asks for the score of a finished game. */
export function RecentEndGameWidget(context: ScreenContext) {
  const s = useStyles();
  const maxScale = useColumnScale();
  // Undefined until the games have loaded, and also when the first one has no opponent name or
  // already has a score. Only the first entry is looked at, so an older game without a score is
  // not asked about.
  const game = useStore(unscoredGameOf);
  const ownName = useStore(({ currentTeam }) => currentTeam.name);
  // Must stay above the early return, because React needs the same hooks on each render. The empty
  // text only serves the case without a game.
  const time = useTimeDependent(() => (game ? formatGameTime(game) : ''));
  if (!game) return null;
  // Neither call is awaited; the report does not delay the opening.
  const press = () => {
    void addUserActivity('feed', 'feed/widgets/recentEndGameWidget', 'createScoreButton', ActionType.Tap);
    void openFinalScore(context, game.id);
  };
  return (
    <Widget>
      {game.tournamentName ? <Text style={s.small}>{game.tournamentName}</Text> : null}
      <View style={s.row}>
        <View style={s.teams}>
          <Text style={s.team}>{game.teamName || ownName}</Text>
          <Text style={s.team}>
            <Text style={s.versus}>vs </Text>
            {game.opponentName}
          </Text>
        </View>
        <Text maxFontSizeMultiplier={maxScale} style={s.when}>
          {time}
        </Text>
      </View>
      <Button text="recentEndGamesWidget.createScoreButton" onPress={press} />
    </Widget>
  );
}

/**
 * The time keeps to 40% of the row at most, which leaves the rest to the team names. Its text
 * scale is capped for the same reason.
 */
const useStyles = styles((colors) => ({
  small: { fontSize: 12, lineHeight: 16, color: colors.secondaryText },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  teams: { flex: 1, gap: 4 },
  team: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  versus: { color: colors.secondaryText },
  when: { maxWidth: '40%', fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.secondaryText },
}));
