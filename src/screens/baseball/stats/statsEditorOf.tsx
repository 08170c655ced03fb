import { useState } from 'react';
import { ActionButton } from '@/components/buttons/ActionButton';
import { Empty, EmptyNote } from '@/components/feedback/Empty';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useScoreForm } from '@/screens/shared/scores/useScoreForm';
import type { LineupSide } from '@/store/baseball/lineups';
import { loadStats, type StatRow, type StatsType } from '@/store/scores/boxScoreRows';
import { restOfBoxScore } from '@/store/scores/scoreForm';
import { PlayerStatsPage } from './PlayerStatsPage';
import { getSideRows, statKinds } from './statKinds';

interface EditorParams {
  gameId: number;
  side: LineupSide;
  /** Whose page it opens on, by the lineup entry's id. Default: the first. */
  playerId?: number;
  /** Opens the pages of catchers on their catching stats. */
  catchers?: boolean;
  /** Goes on with what the steps of a new game's box score have left unsaved. */
  keepsEdits?: boolean;
}

/** Edits one kind of stats of one side, with a page for each player. */
const statsEditorOf =
  (type: StatsType): Screen<EditorParams> =>
  ({ route, ...context }) => {
    const { gameId, side, playerId, catchers, keepsEdits } = route;
    const { actions, navigator } = context;
    const { score, placeholder } = useScoreForm(context, gameId, { keepsEdits });
    const { save } = useSave({
      keys: ['scoreForm'],
      restOf: restOfBoxScore,
      send: () => actions.updateBaseballBoxScores(statKinds[type].saves),
    });
    useTopBar({ right: [{ text: 'doneNavButton', disabled: !score }], onPressAction: save });

    // Not the form's rows, which change while the user types.
    const rows = getSideRows(score?.stats ?? loadStats(), type, side);
    const [last, setLast] = useState<{ row: StatRow | undefined; index: number }>();
    const current = rows.find((row) => row.playerId === (last?.row?.playerId ?? playerId));
    const shown = current ?? last?.row ?? rows[0];
    // Whoever has been taken out stays while their page is in view, or the next figure would go to another player.
    const isRemoved = !current && !!last?.row;
    const players = isRemoved ? [...rows.slice(0, last.index), last.row!, ...rows.slice(last.index)] : rows;

    if (!score) return placeholder;
    if (!shown) return <Empty title="emptyBaseballStats" content="emptyBaseballStatsContent" />;
    const { positions, number, battingOrder, playerName, playerProfileImage } = shown;
    const out = {
      id: shown.playerId,
      playerName,
      playerProfileImage,
      number,
      battingOrder,
      position: positions.at(-1) ?? 0,
    };
    // A batter who came in without a position has none to change.
    const canChangePosition = type !== 'batting' || (positions[0] ?? 0) > 0;
    return (
      <>
        <TabPages
          first={Math.max(players.indexOf(shown), 0)}
          onShow={(index) => setLast({ row: players[index], index })}
          pages={players.map((row) => ({
            id: String(row.playerId),
            title: row.playerName,
            content:
              isRemoved && row === shown ? (
                <EmptyNote text={{ text: t('label.removedFromStats', { name: row.playerName }) }} />
              ) : (
                <PlayerStatsPage type={type} row={row} opensOnCatching={catchers} />
              ),
          }))}
        />
        {!isRemoved && (
          <ActionButton
            name="label.more"
            items={[
              {
                title: 'baseballChangePositions',
                letter: 'D',
                color: 3,
                run: () => navigator.push('baseballChangePositions', { gameId, playerId: shown.playerId }),
              },
              ...(canChangePosition
                ? [
                    {
                      title: 'baseballChangePosition',
                      letter: 'P',
                      color: 2,
                      run: () => navigator.push('baseballChangePosition', { gameId, side, out }),
                    } as const,
                  ]
                : []),
              {
                title: 'baseballPlayerSubstitution',
                letter: 'S',
                color: 1,
                run: () => navigator.push('baseballAddSubstitution', { gameId, side, out }),
              },
            ]}
          />
        )}
      </>
    );
  };

export const BaseballEditBattingStats = statsEditorOf('batting');
export const BaseballEditPitchingStats = statsEditorOf('pitching');
export const BaseballEditFieldingStats = statsEditorOf('fielding');
