// What a football or futsal game has besides its goals: a formation, a card and a substitution.
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';

/**
 * Places a team's players on the field by position and adds one booking and, in football, one
 * substitution. The line-up is sorted from goalkeeper to forward, and that order decides who gets
 * which point, who is booked and who goes off.
 */
const line = (pointY: number, ...xs: number[]) => xs.map((pointX) => ({ pointX, pointY }));
const keeper = line(0.86, 0.39);
const fourThreeThree = [
  ...keeper,
  ...line(0.66, 0.02, 0.27, 0.52, 0.77),
  ...line(0.42, 0.12, 0.39, 0.66),
  ...line(0.17, 0.08, 0.39, 0.7),
];
const diamond = [...keeper, ...line(0.65, 0.39), ...line(0.42, 0.12, 0.66), ...line(0.2, 0.39)];

const positions = ['Goalkeeper', 'Defender', 'Midfielder', 'Forward'];

export function addFootballDetails(store: Store, event: Row<'events'>, lineup: Row<'members'>[], isFutsal: boolean) {
  const game = { teamId: event.teamId, eventId: event.id };
  const places = isFutsal ? diamond : fourThreeThree;
  const players = [...lineup].sort((a, b) => positions.indexOf(a.position) - positions.indexOf(b.position));
  // With two goalkeepers, the second would take a defender's place, so he moves to the end, behind
  // the outfield players.
  if (players[1]?.position === 'Goalkeeper') players.push(...players.splice(1, 1));
  for (const [i, { id }] of players.slice(0, places.length).entries())
    store.add('formations', { ...game, playerId: id, ...places[i] });

  const [, booked, tired] = players;
  // The first player beyond the formation, which has 11 places in football and 5 in futsal. A
  // short line-up has none, and then nobody is substituted.
  const substitute = players[places.length];
  if (booked)
    store.add('cards', {
      ...game,
      period: 1,
      time: 8,
      cardType: 'yellow',
      user: booked.userId,
      teamMemberId: booked.id,
    });
  if (tired && substitute && !isFutsal)
    store.add('substitutions', {
      ...game,
      period: 1,
      time: 20,
      outTeamMemberId: tired.id,
      inTeamMemberId: substitute.id,
    });
}
