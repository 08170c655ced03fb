// Builds the score record that the app receives; its fields depend on the sport.
import type { Pair, ScoreRecord } from '../../src/api/records/index.ts';
import { getBoxScores, getLineupPicture } from '../baseball/boxScore.ts';
import { batsSecond } from '../baseball/game.ts';
import { countComments, getLikeSummary } from '../commentsAndLikes.ts';
import { orNotFound } from '../kit/httpError.ts';
import { nullId, nullString } from '../kit/nullable.ts';
import type { RequestContext } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';
import { groupByMemberType, toMemberListItem } from '../teams/memberQueries.ts';
import { getSportFamily } from '../teams/sports.ts';
import { getFootballFields } from './football.ts';
import { getCombatFields, getGeneralFields } from './general.ts';
import { getLacrosseFields } from './lacrosse.ts';
import { getScoreboard } from './scoreboard.ts';

/**
 * Turns a stored score row into the full record for the app. `getScoreboard` supplies the periods
 * and the total, the line-up, likes and comment counts are looked up by game, and the team's sport
 * family decides which further fields are added. The row itself isn't changed here.
 * `getLineupFields` can be used alone, so that line-up routes answer in the same shape as the
 * record.
 */
type Score = Row<'scores'>;

/**
 * Gives the line-up twice, as a flat list and grouped by member type. An entry whose member no
 * longer exists is left out of both.
 */
export function getLineupFields({ store }: Pick<RequestContext, 'store'>, eventId: number) {
  const rows = store.where('lineups', { eventId }).flatMap(({ id, teamMemberId }) => {
    const member = store.get('members', teamMemberId);
    // `id` comes after the spread so that it replaces the member's id: the app gets the id of the
    // line-up entry, and the member's id stays in `member` for the grouping below.
    return member ? [{ member, entry: { ...toMemberListItem(store, member), id } }] : [];
  });
  // The grouping works on members, so this map leads back from a member to the entry. It is built
  // from the same rows, which is why the `!` below holds.
  const entryByMemberId = new Map(rows.map(({ member, entry }) => [member.id, entry]));
  return {
    lineups: rows.map(({ entry }) => entry),
    lineupsByTypes: groupByMemberType(
      rows.map(({ member }) => member),
      ({ id }) => entryByMemberId.get(id)!,
    ),
  };
}

/**
 * Expects the total with our side first, not the first pair of the line score, which is swapped
 * when our team bats second.
 */
function getBaseballFields(store: Store, score: Score, [us, opponent]: Pair) {
  // The score row refers to baseball line-up entries, not to members. If no entry has the id, the
  // name is empty.
  const getCreditedPlayer = (id: number) => {
    const entry = store.get('baseballLineups', id);
    return {
      id: nullId(entry?.id),
      name: entry?.playerName ?? '',
      image: nullString(entry && getLineupPicture(store, entry)),
    };
  };
  const win = getCreditedPlayer(score.win);
  const loss = getCreditedPlayer(score.loss);
  const save = getCreditedPlayer(score.save);
  const winningRbi = getCreditedPlayer(score.gameWinningRBI);
  return {
    latter: batsSecond(store, score.eventId),
    usRun: us,
    opponentRun: opponent,
    stats: getBoxScores(store, score.eventId),
    win: win.id,
    loss: loss.id,
    save: save.id,
    gameWinningRBI: winningRbi.id,
    winName: win.name,
    lossName: loss.name,
    saveName: save.name,
    gameWinningRBIName: winningRbi.name,
    winProfilelImage: win.image,
    lossProfileImage: loss.image,
    saveProfileImage: save.image,
    gameWinningRBIProfileImage: winningRbi.image,
  };
}

export function toScoreRecord(score: Score, context: RequestContext): ScoreRecord {
  const { store } = context;
  const { eventId, teamId } = score;
  // A score whose game or team is gone can't be shown and ends in a not-found error.
  const event = orNotFound(store.get('events', eventId));
  const { sportId } = orNotFound(store.get('teams', teamId));
  const { periods, total } = getScoreboard(store, score);
  // These are functions so that only the chosen family's queries run; the lookup at the end of the
  // record calls one of them.
  const fieldsByFamily = {
    other: () => ({}),
    baseball: () => getBaseballFields(store, score, total),
    football: () => getFootballFields(context, eventId, total, periods as Pair[]),
    lacrosse: () => getLacrosseFields(context, eventId, periods.length),
    // `periods.length` includes the total at the front: two halves give 3.
    goal: () => ({ ...getGeneralFields(context, teamId, eventId, periods.length), boxScores: periods }),
    net: () => getGeneralFields(context, teamId, eventId, periods.length),
    combat: () => ({
      ...getGeneralFields(context, teamId, eventId, periods.length),
      ...getCombatFields(context, eventId),
    }),
  };
  // The family's fields are spread last, so they win over a common field of the same name.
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
    ...getLineupFields(context, eventId),
    ...getLikeSummary(context, 'score', eventId),
    commentsCount: countComments(store, 'score', eventId),
    openCommentsCount: countComments(store, 'openEvent', eventId),
    ...fieldsByFamily[getSportFamily(sportId)](),
  };
}
