// One-member teams that demo users can search for, join and play against.

import type { Row } from '../tables.ts';
import { cities } from '../teamInfo/places.ts';
import { createCalendar } from './calendar.ts';
import type { Club, SeedContext } from './club.ts';
import { addUser } from './people.ts';
import type { Day } from './plan.ts';

interface OfferPlan {
  title: string;
  content: string;
  /** Absent if the date is undecided. */
  day?: Day;
  at?: string;
  fee: string;
}
interface OtherTeamPlan {
  name: string;
  sportId: number;
  type?: Row<'teams'>['teamType'];
  city: string;
  crest: string;
  captain: string;
  email: string;
  description: string;
  gender?: Row<'teams'>['gender'];
  offers?: OfferPlan[];
}

const otherTeams: OtherTeamPlan[] = [
  {
    name: 'Try It Out Baseball',
    sportId: 6,
    type: 'demo',
    city: 'Seattle, Washington, USA',
    crest: 'bolt',
    captain: 'Robin Case',
    email: 'robin@example.com',
    description: 'Join with one tap and look around. Nobody minds if you press everything.',
  },
  {
    name: 'Harbor Hawks',
    sportId: 6,
    city: 'Portland, Oregon, USA',
    crest: 'peak',
    captain: 'Cole Reyes',
    email: 'cole@example.com',
    description: 'Champions of the Eastside League.',
    offers: [
      {
        title: 'Friendly before the season',
        content: 'Seven innings, wooden bats, burgers afterwards.',
        day: '4 sun',
        at: '11:00',
        fee: '$60 per team',
      },
    ],
  },
  {
    name: '根岸ファイターズ',
    sportId: 10000,
    city: 'Yokohama, Japan',
    crest: 'bolt',
    captain: '遠藤 司',
    email: 'tsukasa@example.com',
    description: '根岸を拠点に、月2回ほど試合をしています。',
    offers: [
      {
        title: '練習試合のお相手を募集します',
        content: 'グラウンドと審判はこちらで手配済みです。初級〜中級のチームを希望します。',
        day: '2 sun',
        at: '13:00',
        fee: '1チーム 5,000円',
      },
    ],
  },
  {
    name: '川崎サンダース',
    sportId: 10000,
    city: 'Tokyo, Japan',
    crest: 'peak',
    captain: '黒田 慎',
    email: 'shin@example.com',
    description: '平日夜の練習が中心のチームです。',
    offers: [
      {
        title: 'ナイターで対戦しませんか',
        content: '19時から2時間、照明代を折半でお願いします。',
        day: '3 wed',
        at: '19:00',
        fee: '照明代を折半',
      },
      {
        title: '春の交流戦 参加チーム募集',
        content: '4チームの総当たりを予定しています。日程は参加チームで相談します。',
        fee: '未定',
      },
    ],
  },
  {
    name: 'さくら通りレディース',
    sportId: 10000,
    city: 'Yokohama, Japan',
    crest: 'sakura',
    gender: 'female',
    captain: '花岡 千夏',
    email: 'chinatsu@example.com',
    description: '女性だけのソフトボールチームです。',
    offers: [
      {
        title: '混合チームとの試合希望',
        content: '女性投手でお願いできるチームを探しています。',
        day: '5 sat',
        at: '10:00',
        fee: '無料',
      },
    ],
  },
  {
    name: '横浜ドルフィンズ',
    sportId: 6,
    type: 'public',
    city: 'Yokohama, Japan',
    crest: 'wave',
    captain: '平野 湊',
    email: 'minato@example.com',
    description: '草野球チームです。見学はいつでもどうぞ。',
    offers: [
      {
        title: '軟式の対戦相手を募集',
        content: '中級程度、9回制でお願いします。',
        day: '4 sat',
        at: '14:00',
        fee: '1チーム 8,000円',
      },
    ],
  },
];

function addOffer(
  { store }: SeedContext,
  now: Date,
  team: Row<'teams'>,
  userId: number,
  locationId: number,
  offer: OfferPlan,
) {
  const dateAt = createCalendar(now);
  const { title, content, day, at, fee } = offer;
  return store.add('matchOffers', {
    teamId: team.id,
    userId,
    title,
    content,
    fee,
    eventStartsAt: day ? dateAt(day, at) : null,
    eventEndsAt: day ? dateAt(day, at, 120) : null,
    offerEndsAt: day ? dateAt(day, '00:00', -4 * 24 * 60) : null,
    locationId: day ? locationId : 0,
    maxTeams: 1,
    sportId: team.sportId,
    level: team.levelId,
    isOpen: true,
    createdAt: dateAt('-1 tue', '12:00'),
  });
}

export function addOtherTeams(seeding: SeedContext, now: Date, host: Club) {
  const { store } = seeding;
  const dateAt = createCalendar(now);
  const since = dateAt('-40 mon');
  const captains = otherTeams.map((plan) => {
    const { name, sportId, type = 'private', crest, captain, email, gender = 'coed', description } = plan;
    const place = cities.find(({ city }) => city === plan.city)!;
    const locale = place.country === 'JP' ? 'ja' : 'en';
    const team = store.add('teams', {
      name,
      sportId,
      teamType: type,
      description,
      gender,
      locale,
      levelId: 3,
      ageGroup: 'adult',
      city: place.localName,
      placeId: place.placeId,
      timeZone: place.timeZone,
      locationCountryCode: place.country,
      locationLatitude: String(place.latitude),
      locationLongitude: String(place.longitude),
      logo: `media:drawn/crest-${crest}.png`,
      photo: `media:drawn/field-baseball-${crest}.png`,
      referralCode: `TEAM${sportId}${email.length}${crest}`.toUpperCase(),
      inviterCode: plan === otherTeams[0] ? 'COMETS14' : plan === otherTeams.at(-1) ? 'MINATO11' : '',
      createdAt: since,
    });
    const picture = `media:drawn/person-any-${locale}-${email}.png`;
    const user = store.find('users', { email }) ?? addUser(store, { name: captain, email }, picture, locale, since);
    store.add('members', { teamId: team.id, userId: user.id, name: captain, role: 'administrator', createdAt: since });
    const { latitude, longitude } = place;
    const ground = locale === 'ja' ? `${name} グラウンド` : `${name} ground`;
    const location = store.add('locations', {
      teamId: team.id,
      name: ground,
      address: place.localName,
      latitude,
      longitude,
    });
    for (const offer of plan.offers ?? []) addOffer(seeding, now, team, user.id, location.id, offer);
    return { team, user };
  });

  // The host's own offer, with a question and an application.
  const hostOffer = addOffer(
    seeding,
    now,
    store.get('teams', host.teamId)!,
    host.userIdByName(undefined),
    store.where('locations', { teamId: host.teamId })[0]!.id,
    {
      title: '午後のグラウンドが空いています',
      content:
        '港の見える丘グラウンドを13時から15時まで押さえています。レベルは問いません。楽しく試合ができるチームを募集します。',
      day: '3 sun',
      at: '13:00',
      fee: 'グラウンド代 3,000円',
    },
  );
  const [asker, applicant] = captains.filter(({ team }) => team.sportId === 10000);
  if (!asker || !applicant) return;
  const question = { matchOfferId: hostOffer.id, userId: asker.user.id, teamId: asker.team.id };
  store.add('matchOfferComments', { ...question, content: '駐車場は何台分ありますか？' });
  store.add('matchOfferComments', {
    matchOfferId: hostOffer.id,
    userId: host.userIdByName(undefined),
    teamId: host.teamId,
    isHost: true,
    content: '8台分です。乗り合わせでお願いします。',
  });
  store.add('matchOfferApplications', {
    matchOfferId: hostOffer.id,
    userId: applicant.user.id,
    teamId: applicant.team.id,
    applyStatus: 1,
  });
}
