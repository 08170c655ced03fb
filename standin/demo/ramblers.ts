// A team whose sport has no scores: its stats count attendances, posts and comments.
import type { PostPlan, TeamPlan } from './plan.ts';

/**
 * Describes a hiking team that plays no games, so its plan has a weekly walk and a few posts but
 * no opponents or results. The `post` helper gives the posts their shared time and response rate.
 * Its last arguments are the names of the commenters, whose texts are taken in turn from three:
 * the post about the coast has three comments and uses each text once.
 */
const post = (day: PostPlan['day'], by: string, title: string, ...comments: string[]): PostPlan => ({
  ...{ day, at: '19:20', by, title, responseRate: 0.4 },
  comments: comments.map((name, i) => [name, ['Count me in!', 'What a day.', 'I can take two in my car.'][i % 3]!]),
});

/**
 * The seasons meet without a gap, as the first ends on the Sunday before the second begins. The
 * posts of 30 and 20 weeks ago fall in the first, the others in the second. Authors and commenters
 * must be spelled as in `people`.
 */
export const ramblers: TeamPlan = {
  language: 'en',
  scene: 'football',
  team: {
    ...{ name: 'Ridge Line Ramblers', sportId: 1, ageGroup: 'adult', levelId: 2 },
    ...{ city: 'Portland, Oregon, USA', placeId: 'city-portland', timeZone: 'America/Los_Angeles' },
    ...{ locationCountryCode: 'US', logo: 'media:drawn/crest-peak.png', referralCode: 'RAMBLERS' },
  },
  people: [
    { name: 'Wren Halloway', email: 'hiking@example.com', role: 'administrator', gender: 'female' },
    { name: 'Oscar Pohl', email: 'oscar@example.com' },
    { name: 'Nina Sato', email: 'nina@example.com', gender: 'female' },
    { name: 'Bram Visser', email: 'bram@example.com' },
  ],
  places: [{ name: 'Pittock Trailhead' }],
  opponents: [],
  seasons: [
    { name: 'Last year', from: '-60 mon', to: '-13 sun' },
    { name: 'This year', from: '-12 mon', to: '30 sun' },
  ],
  tournaments: [],
  weekly: [{ weekday: 'sun', at: '09:00 4', title: 'Sunday walk', place: 'Pittock Trailhead' }],
  events: [],
  equipments: [],
  posts: [
    post('-30 mon', 'Nina Sato', 'Summit pictures', 'Bram Visser', 'Oscar Pohl'),
    post('-20 mon', 'Wren Halloway', 'Boots for sale'),
    post('-6 mon', 'Wren Halloway', 'The coast in spring?', 'Nina Sato', 'Bram Visser', 'Nina Sato'),
    post('-4 mon', 'Oscar Pohl', 'Trail is closed until Friday', 'Wren Halloway'),
    post('-2 mon', 'Wren Halloway', 'New map of the ridge', 'Nina Sato', 'Oscar Pohl'),
  ],
  followers: [],
  gifts: [],
  rooms: [],
  applicants: [],
};
