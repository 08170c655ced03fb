// A small team for each way of keeping score that the four full teams don't show.
import type { EventPlan, PersonPlan, ResultPlan, TeamPlan } from './plan.ts';

/**
 * Describes small teams in a compact form and expands them into full plans. toPlan gives each team
 * the same schedule: two games with results, one past game without a result and one still to come.
 * withLastSeason takes such a plan and puts four older games in front, made from the two results
 * with other players and start times. It relies on the win being listed before the loss, and on
 * goals naming players exactly as in the team's list.
 */
interface SmallTeam {
  name: string;
  /**
   * Also ends the referral code, so two teams with the same sport would share a code.
   */
  sportId: number;
  /**
   * Names the logo picture: "oak" becomes `crest-oak.png`.
   */
  crest: string;
  scene: TeamPlan['scene'];
  gender: 'female' | 'male';
  /** Of the first player, who is the administrator. */
  email: string;
  /**
   * The order matters: it gives the shirt numbers in team sports, and in individual sports the
   * first ones play the games.
   */
  players: string[];
  place: string;
  opponents: [Opponent, Opponent];
  /** A win against the first opponent and a loss against the second. */
  results: [ResultPlan, ResultPlan];
  /** Individual sports: how many play on each side. */
  playersPerGame?: number;
}
type Opponent = TeamPlan['opponents'][number];

/** A second account in each of the teams. */
export const scorer = {
  name: 'Sal Romero',
  email: 'sal@example.com',
  type: 'staff',
  position: 'Scorer',
} satisfies PersonPlan;

/** "2-1 0-3" is two periods, with our points first. */
const periodsOf = (line: string) => line.split(' ').map((pair) => pair.split('-').map(Number) as [number, number]);

/**
 * The form of a result follows the sport: goals for futsal, innings for softball and periods for
 * the rest. In kendo a period is a bout between one pair, so the three periods go with three
 * players per game and three names for each opponent. In tennis the periods are the sets of a
 * single pair, so the second name of each opponent isn't needed for the score.
 */
const teams: SmallTeam[] = [
  {
    name: 'Dockside Futsal',
    sportId: 2,
    crest: 'rovers',
    scene: 'hall',
    gender: 'male',
    email: 'futsal@example.com',
    players: ['Rui Lima', 'Dani Ortega', 'Sami Haddad', 'Leo Brandt', 'Jon Weller', 'Ken Abe'],
    place: 'Dockside Hall',
    opponents: [{ name: 'Five Alive' }, { name: 'Night Shift' }],
    results: [
      {
        goals: [
          [4, 'Dani Ortega', 'Ken Abe'],
          [17, ''],
          [26, 'Leo Brandt'],
          [38, 'Dani Ortega', 'Sami Haddad'],
        ],
        recap: 'Level at the break, and fitter after it.',
        mvp: ['Dani Ortega', 'Two goals'],
      },
      {
        goals: [
          [9, ''],
          [22, 'Jon Weller'],
          [35, ''],
        ],
      },
    ],
  },
  {
    name: 'Birch Lane Softball',
    sportId: 10000,
    crest: 'oak',
    scene: 'baseball',
    gender: 'female',
    email: 'softball@example.com',
    players: [
      'Jo Harper',
      'Lily Chen',
      'Ruth Adler',
      'Mona Reyes',
      'Kay Lindt',
      'Abby Stone',
      'Pam Ortiz',
      'Suki Mori',
      'Vera Blum',
      'Dana Cole',
      'Tia Brooks',
      'Gwen Pryce',
    ],
    place: 'Birch Lane Diamond',
    opponents: [
      {
        name: 'Mill Road Magpies',
        players: [
          'Amy Croft',
          'Bea Lang',
          'Cass Dorn',
          'Edie Wolf',
          'Flo Nunez',
          'Gia Marsh',
          'Hana Sato',
          'Ivy Frost',
          'Jess Bauer',
          'Kim Vale',
        ],
      },
      {
        name: 'Second Base Social',
        players: [
          'Lena Roth',
          'Mae Quinn',
          'Nell Byrd',
          'Opal Reed',
          'Pia Lund',
          'Rae Foster',
          'Sara Klein',
          'Tess Ward',
          'Una Doyle',
          'Wren Hart',
        ],
      },
    ],
    results: [
      {
        innings: ['1 0 0 2 0 3 x', '0 2 0 0 1 0 1'],
        boxScore: true,
        useDH: true,
        recap: 'We had waited for a sixth inning like that all season.',
        mvp: ['Jo Harper', 'Calm from the first pitch'],
      },
      { innings: ['0 1 0 0 0 2 0', '2 0 0 1 0 1 0'], useDH: true },
    ],
  },
  {
    name: 'Cedar Hill Women’s Lacrosse',
    sportId: 4,
    crest: 'oak',
    scene: 'football',
    gender: 'female',
    email: 'womenslacrosse@example.com',
    players: ['Erin Walsh', 'Maya Brooks', 'Tess Nolan', 'Aya Kondo', 'June Parker', 'Lena Fischer'],
    place: 'Cedar Hill Field',
    opponents: [{ name: 'Lakeside Herons' }, { name: 'North End Owls' }],
    results: [
      {
        periods: periodsOf('3-1 2-2 1-2 3-1'),
        recap: 'We won the draws, and the rest followed.',
        mvp: ['Erin Walsh', 'A save in every quarter'],
      },
      { periods: periodsOf('1-2 2-3 2-1 0-2') },
    ],
  },
  {
    name: 'Cedar Hill Men’s Lacrosse',
    sportId: 5,
    crest: 'oak',
    scene: 'football',
    gender: 'male',
    email: 'menslacrosse@example.com',
    players: ['Will Hayden', 'Chris Doyle', 'Nate Fox', 'Ren Ueda', 'Paul Marsh', 'Eli Stone'],
    place: 'Cedar Hill Field',
    opponents: [{ name: 'Ridge Wolves' }, { name: 'Bay Otters' }],
    results: [
      {
        periods: periodsOf('2-2 3-0 1-2 2-1'),
        recap: 'The second quarter decided it.',
        mvp: ['Nate Fox', 'First to every ground ball'],
      },
      { periods: periodsOf('0-3 2-1 1-1 1-2') },
    ],
  },
  {
    name: 'Old Quarry Rugby',
    sportId: 46,
    crest: 'peak',
    scene: 'football',
    gender: 'male',
    email: 'rugby@example.com',
    players: ['Huw Bevan', 'Tama Reid', 'Finn Casey', 'Marc Duval', 'Joe Tanner', 'Sione Vea', 'Rob Ellis'],
    place: 'Quarry Meadow',
    opponents: [{ name: 'Valley Rams' }, { name: 'Ironworks RFC' }],
    results: [
      {
        periods: periodsOf('12-7 10-3'),
        recap: 'Four tries in the mud.',
        mvp: ['Tama Reid', 'Never missed a tackle'],
      },
      { periods: periodsOf('3-12 7-5') },
    ],
  },
  {
    name: 'Sunset Volleyball',
    sportId: 1000,
    crest: 'comet',
    scene: 'hall',
    gender: 'female',
    email: 'volleyball@example.com',
    players: ['Ines Duarte', 'Kim Larsen', 'Noor Aziz', 'Pia Conti', 'Rosa Vidal', 'Yui Hara'],
    place: 'Sunset School Gym',
    opponents: [{ name: 'Net Gains' }, { name: 'Harbor Spikers' }],
    results: [
      {
        periods: periodsOf('25-21 22-25 25-18 25-23'),
        recap: 'Our serve kept them away from the net.',
        mvp: ['Noor Aziz', 'Six serves in a row'],
      },
      { periods: periodsOf('19-25 23-25 20-25') },
    ],
  },
  {
    name: 'Maple Court Tennis',
    sportId: 2025,
    crest: 'oak',
    scene: 'hall',
    gender: 'female',
    email: 'tennis@example.com',
    players: ['Alice Moreau', 'Beth Okafor', 'Cara Lind', 'Dora Weiss'],
    place: 'Maple Court',
    opponents: [
      { name: 'Riverside Tennis Club', players: ['Alex Reed', 'Robin Shaw'] },
      { name: 'Hilltop Rackets', players: ['Jamie Cole', 'Morgan Lee'] },
    ],
    playersPerGame: 1,
    results: [
      { periods: periodsOf('6-4 3-6 7-5'), recap: 'Two and a half hours, and one break in the last set.' },
      { periods: periodsOf('4-6 2-6') },
    ],
  },
  {
    name: 'Pine Gate Kendo',
    sportId: 3000,
    crest: 'peak',
    scene: 'hall',
    gender: 'male',
    email: 'kendo@example.com',
    players: ['Sho Murata', 'Ian Frost', 'Dae Park', 'Tim Novak'],
    place: 'Pine Gate Dojo',
    opponents: [
      { name: 'West River Dojo', players: ['Jun Oda', 'Max Keller', 'Ravi Nair'] },
      { name: 'University Kendo Club', players: ['Ben Ames', 'Taro Imai', 'Luc Perrin'] },
    ],
    playersPerGame: 3,
    results: [
      { periods: periodsOf('2-0 0-1 2-1'), recap: 'It came down to the last bout.' },
      { periods: periodsOf('1-1 0-2 1-2') },
    ],
  },
];

/**
 * Without playersPerGame the team counts as a team sport: 0 makes the line-up of each game empty
 * and gives the players shirt numbers.
 */
function toPlan(team: SmallTeam): TeamPlan {
  const { name, sportId, crest, scene, gender, email, players, place, opponents, results, playersPerGame = 0 } = team;
  // Two games against the same opponent get the same title and start time and differ only in their
  // day and result.
  const game = (day: EventPlan['day'], opponent: Opponent, result?: ResultPlan): EventPlan => ({
    day,
    at: '14:00 2',
    title: `vs ${opponent.name}`,
    opponentName: opponent.name,
    players: players.slice(0, playersPerGame),
    place,
    season: 'This season',
    tournament: 'City League',
    result,
  });
  // Only the first player and the scorer have an email address, and so an account; addPeople
  // stores the others as members without one. The scorer's address is the same in each team, which
  // gives one account with several memberships when the teams share a store.
  return {
    language: 'en',
    scene,
    team: {
      name,
      sportId,
      gender,
      levelId: 3,
      ageGroup: 'adult',
      city: 'Portland, Oregon, USA',
      placeId: 'city-portland',
      timeZone: 'America/Los_Angeles',
      locationCountryCode: 'US',
      logo: `media:drawn/crest-${crest}.png`,
      photo: `media:drawn/field-${scene}-${sportId}.png`,
      referralCode: `SMALL${sportId}`,
    },
    people: [
      ...players.map(
        (player, i): PersonPlan => ({
          name: player,
          gender,
          number: playersPerGame ? '' : String(i + 1),
          ...(i === 0 && { email, role: 'administrator' }),
        }),
      ),
      scorer,
    ],
    places: [{ name: place }],
    opponents,
    seasons: [{ name: 'This season', from: '-12 mon', to: '20 sun' }],
    tournaments: ['City League'],
    events: [
      game('-5 sat', opponents[0], results[0]),
      game('-3 sat', opponents[1], results[1]),
      game('-1 sat', opponents[0]),
      game('2 sat', opponents[1]),
    ],
    weekly: [],
    equipments: [],
    posts: [],
    followers: [],
    gifts: [],
    rooms: [],
    applicants: [],
  };
}

/**
 * The plans are built once, when the module loads, and are shared by its importers. Copy a plan to
 * vary it, as withLastSeason does.
 */
export const smallTeams = teams.map(toPlan);

/** Adds the season before. Only the demo has it: the tests build these teams as they are. */
export function withLastSeason(plan: TeamPlan): TeamPlan {
  // The scorer is staff and must not take a turn as a player in the rotation below.
  const players = plan.people.filter(({ name }) => name !== scorer.name).map(({ name }) => name);
  // Gives the player `by` places further down the list, starting again at the top after the last.
  // In the futsal team Dani Ortega becomes Sami Haddad, and Ken Abe, the last, becomes Rui Lima.
  // An empty or absent name gives an empty one, so the opponent's goals stay the opponent's and a
  // goal without an assist gets none.
  const playerAfter = (name = '', by = 1) => name && players[(players.indexOf(name) + by) % players.length]!;
  // Games without a result are skipped. The plan must have two with one, the win first, or the
  // code below fails.
  const [win, loss] = plan.events.filter(({ result }) => result) as [EventPlan, EventPlan];
  // Three wins and a loss, three weeks apart: 40, 37, 34 and 31 weeks ago, at 10:00, 11:00, 12:00
  // and 13:00. The three wins share a title, and randomForGame seeds only from title and start
  // time, so equal times would give them identical random entries.
  const games = [win, loss, win, win].map((game, i): EventPlan => {
    // The recap tells of the original game and is dropped. The goals are taken out to be put back
    // with other names, and the rest of the result is kept as it is.
    const { recap: _, goals, ...result } = game.result!;
    // The line-up moves on by one player a game. Kendo's first game keeps Sho Murata, Ian Frost
    // and Dae Park; the fourth has Tim Novak, Sho Murata and Ian Frost. Nobody appears twice,
    // because a line-up is shorter than the list.
    return {
      ...game,
      ...{ day: `${-40 + 3 * i} sat`, at: `${10 + i}:00 2`, season: 'Last season' }, // the time varies who scores
      players: game.players?.map((name) => playerAfter(name, i)),
      result: {
        ...result,
        ...(goals && { goals: goals.map(([minute, by, assist]) => [minute, playerAfter(by), playerAfter(assist)]) }),
      },
    };
  });
  // Returns a new plan with new lists and leaves the given one unchanged. The added season ends on
  // the Sunday before the current one starts, and the older games fall well inside it.
  return {
    ...plan,
    seasons: [{ name: 'Last season', from: '-60 mon', to: '-13 sun' }, ...plan.seasons],
    events: [...games, ...plan.events],
  };
}
