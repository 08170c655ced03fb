/*
 * Shows the points of one bout for one side, and leads to the forms that add a point or edit a
 * bout. The chosen bout is kept as a period number in the store's `period` field and the side in
 * `isFlipped`, so tabs, table and new entries follow the same choice. The view picks the bout from
 * the loaded game and hands it to `BoutPage`, which takes that side's total, fighter and points
 * from the game.
 */
import { useLayoutEffect, useRef } from 'react';
import { Text } from 'react-native';
import type { CombatSportsMatchup, GeneralScore } from '@/api/records';
import { ActionButton } from '@/components/buttons/ActionButton';
import { IconButton } from '@/components/buttons/IconButton';
import { ErrorView } from '@/components/feedback/ErrorView';
import { ScrollPage } from '@/components/layout/ScrollPage';
import { Row } from '@/components/rows/Row';
import { Tabs } from '@/components/tabs/Tabs';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { type Column, EntryTable } from '@/screens/shared/scoreEntries/EntryTable';
import { editEntry, openEntry, openEntryForm } from '@/screens/shared/scoreEntries/entryActions';
import type { EntryParams, Game } from '@/screens/shared/scoreEntries/entryKind';
import { SavingNotice } from '@/screens/shared/scoreEntries/SavingNotice';
import { SideSwitch } from '@/screens/shared/scoreEntries/SideSwitch';
import { StaleScoreNotice } from '@/screens/shared/scoreEntries/StaleScoreNotice';
import { useGame } from '@/screens/shared/scoreEntries/useGame';
import { combatSportPosition, combatSportScoreMethodName } from '@/sports/periods';
import { only, useField, useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { playerNameOf } from '../entries/generalEntry';
import { boutKind, boutPlayers, boutPoints } from './boutKind';
import { boutPointKind } from './boutPointKind';
import { PlayersFailedNotice } from './PlayersFailedNotice';

/** The points of a game's bouts, for one bout and side at a time. It opens on the bout `entryId`. */
export const CombatSportsGeneralView: Screen<EntryParams> = ({ route, ...context }) => {
  const { game, placeholder } = useGame(context, route.gameId);
  // Empty while the game loads, because the hooks below have to run before the placeholder is
  // returned.
  const bouts = game?.score.matchups ?? [];
  const [period, setPeriod] = useField<number>('period');
  // Stays undefined if no bout has this id; the period in the store is then left alone.
  const openedPeriod = bouts.find(({ id }) => id === route.entryId)?.period;
  const hasOpened = useRef(false);
  // A layout effect sets the period before the screen is painted, so the previously chosen bout
  // doesn't flash up.
  useLayoutEffect(() => {
    if (!openedPeriod || hasOpened.current) return;
    hasOpened.current = true; // another bout may be chosen when a link has covered the page
    setPeriod(openedPeriod);
  }, [openedPeriod, setPeriod]);
  const isFlipped = useStore((state) => state.isFlipped);
  const { name = '', logo } = useStore(({ currentTeam }) => only(currentTeam, 'name', 'logo'));
  if (placeholder) return placeholder;

  // The stored period may match none of this game's bouts; the first one is shown then, and
  // without bouts the error view.
  const bout = bouts.find((it) => it.period === period) ?? bouts[0];
  if (!bout) {
    // Somebody may have begun a new score.
    const showScore = () => void context.navigator.pop();
    return <ErrorView message={t('label.entryDeleted')} buttonText="showScoreBtnTxt" handleOnPress={showScore} />;
  }
  const addPoint = (boutPeriod: number) => {
    // The form starts with the bout and side in view, so a new point lands where the user is
    // looking.
    const kind = boutPointKind(game);
    openEntryForm(context, game, kind, kind.newForm(boutPeriod, isFlipped));
  };
  return (
    <>
      <PlayersFailedNotice gameId={route.gameId} />
      <StaleScoreNotice />
      <ScrollPage>
        <SideSwitch teams={{ name, logo, opponentName: game.opponentPlayers[0]?.teamName || t('tbd') }} />
        {bouts.length > 1 && (
          <Tabs
            items={bouts.map((it) => combatSportPosition(it.period, game.gameSettings))}
            selected={bouts.indexOf(bout)}
            onSelect={(index) => setPeriod(bouts[index]!.period)}
          />
        )}
        <BoutPage {...context} game={game} bout={bout} isFlipped={isFlipped} />
      </ScrollPage>
      <SavingNotice />
      <ActionButton name="addGeneralCombatSportsScore" onPress={() => addPoint(bout.period)} />
    </>
  );
};

interface BoutPageProps extends ScreenContext {
  game: Game;
  bout: CombatSportsMatchup;
  isFlipped: boolean;
}

function BoutPage({ game, bout, isFlipped, ...context }: BoutPageProps) {
  const s = useStyles();
  const { sportId, scores } = game.score;
  // Our side is 0 and the opponent's 1, both in the score pairs and in the lists of `boutPoints`.
  const side = isFlipped ? 1 : 0;
  // May be undefined for a bout without a player on this side; the name then stays blank.
  const fighter = boutPlayers(game, bout.period)[isFlipped ? 'opponentPlayer' : 'player'];
  const editBout = () => editEntry(context, game, boutKind(game), bout);
  const columns: Column<GeneralScore>[] = [
    { title: 'player', cell: playerNameOf },
    { title: 'score', width: 120, cell: (point) => combatSportScoreMethodName(sportId, point.scoreMethodName) },
  ];
  // The total is looked up by period number, not by the tab's index, and a missing pair counts as
  // 0. The table's key, such as "1 3" for the opponent's side of bout 3, mounts a fresh table on
  // each switch, so no state of the previous list carries over.
  return (
    <>
      <Row>
        <Text numberOfLines={2} style={s.name}>
          {fighter?.playerName}
        </Text>
        <Text style={s.total}>{Math.round(scores[bout.period]?.[side] ?? 0)}</Text>
        <IconButton icon="edit" name={t('editGeneralCombatSportsMatchup')} onPress={editBout} />
      </Row>
      <EntryTable
        key={`${side} ${bout.period}`}
        columns={columns}
        entries={boutPoints(game.score, bout.period)[side]}
        onPress={(point) => openEntry(context, game, boutPointKind(game), point)}
      />
    </>
  );
}

/**
 * `flex: 1` gives the name the width that the total and the edit button leave, so a long name
 * wraps instead of pushing them out.
 */
const useStyles = styles((colors) => ({
  name: { flex: 1, fontSize: 18, lineHeight: 24, color: colors.primaryText },
  total: { fontSize: 28, lineHeight: 36, fontWeight: '700', color: colors.primaryText },
}));
