// The score of a game as the app reads it; which fields it has follows from the sport.
import type { Pair, ScoreRecord } from '../../src/api/records/index.ts';
import { boxScores, pictureOf } from '../baseball/boxScore.ts';
import { isLatter } from '../baseball/game.ts';
import { found } from '../kit/refusal.ts';
import type { Asking } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { nullId, nullText } from '../kit/wire.ts';
import type { Row } from '../tables.ts';
import { countComments, likesOf } from '../talk.ts';
import { byType, respondent } from '../teams/people.ts';
import { familyOf } from '../teams/sports.ts';
import { footballFields } from './football.ts';
import { combatFields, generalFields } from './general.ts';
import { lacrosseFields } from './lacrosse.ts';
import { scoreboard } from './scoreboard.ts';

type Score = Row<'scores'>;

/** Who was in the game. */
export function lineups({ store }: Pick<Asking, 'store'>, eventId: number) {
  const rows = store.where('lineups', { eventId }).flatMap(({ id, teamMemberId }) => {
    const member = store.get('members', teamMemberId);
    return member ? [{ member, entry: { ...respondent(store, member), id } }] : [];
  });
  const entryOf = new Map(rows.map(({ member, entry }) => [member.id, entry]));
  return {
    lineups: rows.map(({ entry }) => entry),
    lineupsByTypes: byType(
      rows.map(({ member }) => member),
      ({ id }) => entryOf.get(id)!,
    ),
  };
}

function baseballFields(store: Store, score: Score, [us, opponent]: Pair) {
  const credited = (id: number) => {
    const entry = store.get('baseballLineups', id);
    return { id: nullId(entry?.id), name: entry?.playerName ?? '', image: nullText(entry && pictureOf(store, entry)) };
  };
  const win = credited(score.win);
  const loss = credited(score.loss);
  const save = credited(score.save);
  const batted = credited(score.gameWinningRBI);
  return {
    latter: isLatter(store, score.eventId),
    usRun: us,
    opponentRun: opponent,
    stats: boxScores(store, score.eventId),
    win: win.id,
    loss: loss.id,
    save: save.id,
    gameWinningRBI: batted.id,
    winName: win.name,
    lossName: loss.name,
    saveName: save.name,
    gameWinningRBIName: batted.name,
    winProfilelImage: win.image,
    lossProfileImage: loss.image,
    saveProfileImage: save.image,
    gameWinningRBIProfileImage: batted.image,
  };
}

export function scoreRecord(score: Score, asking: Asking): ScoreRecord {
  const { store } = asking;
  const { eventId, teamId } = score;
  const event = found(store.get('events', eventId));
  const { sportId } = found(store.get('teams', teamId));
  const { periods, total } = scoreboard(store, score);
  const families = {
    other: () => ({}),
    baseball: () => baseballFields(store, score, total),
    football: () => footballFields(asking, eventId, total, periods as Pair[]),
    lacrosse: () => lacrosseFields(asking, eventId, periods.length),
    goal: () => generalFields(asking, teamId, eventId, periods.length),
    net: () => generalFields(asking, teamId, eventId, periods.length),
    combat: () => ({ ...generalFields(asking, teamId, eventId, periods.length), ...combatFields(asking, eventId) }),
  };
  return {
    id: score.id,
    gameId: eventId,
    sportId,
    new: score.new,
    gameStartsAt: event.startsAt,
    us: total[0],
    opponent: total[1],
    scores: periods,
    recap: score.recap,
    extraTime: score.extraTime,
    penaltyShootout: score.penaltyShootout,
    usPenaltyShootout: score.usPenaltyShootout,
    opponentPenaltyShootout: score.opponentPenaltyShootout,
    ...lineups(asking, eventId),
    ...likesOf(asking, 'score', eventId),
    commentsCount: countComments(store, 'score', eventId),
    openCommentsCount: countComments(store, 'openEvent', eventId),
    ...families[familyOf(sportId)](),
  };
}
