// One-member teams that demo users can search for, join and play against.
import type { Row } from '../tables.ts';
import { cities } from '../teamInfo/places.ts';
import { createCalendar } from './calendar.ts';
import type { SeedContext } from './demoTeam.ts';
import { addUser } from './people.ts';

/**
 * A team described by hand. Most optional fields have a default in addOtherTeams, so a plan states
 * just what sets its team apart.
 */
interface OtherTeamPlan {
  /**
   * Match offers refer to teams by this exact text, so a team that is renamed here must be renamed
   * in matchOffers.ts too.
   */
  name: string;
  /**
   * Selects both the stored sport id and the kind of field in the team's photo.
   */
  sport: keyof typeof sportIds;
  type?: Row<'teams'>['teamType'];
  levelId?: number;
  gender?: Row<'teams'>['gender'];
  ageGroup?: Row<'teams'>['ageGroup'];
  /**
   * Must equal the city text of an entry in cities. The language, time zone, country and
   * coordinates all come from that entry, and an unknown city throws.
   */
  city: string;
  /** Absent for a team without a logo. */
  crest?: string;
  /**
   * The name of the team's one member, who is also its administrator.
   */
  captain: string;
  captainGender?: 'female';
  /**
   * Identifies the captain's user, and the part before the @ also goes into the team's photo and
   * referral code. Two teams with the same part would share a code.
   */
  email: string;
  /**
   * Just the count shown on the profile, 14 if absent. It adds no members, so a team that claims
   * 22 still has one.
   */
  players?: number;
  description: string;
  /** The referral code of the team that invited it. */
  inviterCode?: string;
  ground?: [name: string, address: string, latitude: number, longitude: number];
}
/**
 * The same ids are used as plain numbers elsewhere: addPhoto in matchOffers.ts tests for 2 and 3,
 * and the large team is given 6.
 */
const sportIds = { futsal: 2, soccer: 3, baseball: 6, softball: 10000 } as const;

const otherTeams: OtherTeamPlan[] = [
  {
    name: 'Try It Out Baseball',
    sport: 'baseball',
    type: 'demo',
    city: 'Seattle, Washington, USA',
    crest: 'bolt',
    captain: 'Robin Case',
    email: 'robin@example.com',
    description: 'Join with one tap and look around. Nobody minds if you press everything.',
    inviterCode: 'COMETS14',
  },
  {
    name: 'Harbor Hawks',
    sport: 'baseball',
    city: 'Portland, Oregon, USA',
    crest: 'peak',
    captain: 'Cole Reyes',
    email: 'cole@example.com',
    description: 'Champions of the Eastside League.',
  },
  {
    name: '根岸ファイターズ',
    sport: 'softball',
    city: 'Yokohama, Japan',
    crest: 'bolt',
    captain: '遠藤 司',
    email: 'tsukasa@example.com',
    description: '根岸を拠点に、月2回ほど試合をしています。',
    ground: ['根岸なぎさグラウンド', '神奈川県横浜市磯子区', 35.4098, 139.6301],
  },
  {
    name: '川崎サンダース',
    sport: 'softball',
    levelId: 4,
    city: 'Kawasaki, Japan',
    crest: 'peak',
    captain: '黒田 慎',
    email: 'shin@example.com',
    players: 16,
    description: '平日夜の練習が中心のチームです。20代から50代まで16名で活動しています。',
    ground: ['多摩川丸子グラウンド', '神奈川県川崎市中原区', 35.5812, 139.6669],
  },
  {
    name: 'さくら通りレディース',
    sport: 'softball',
    gender: 'female',
    city: 'Yokohama, Japan',
    crest: 'sakura',
    captain: '花岡 千夏',
    captainGender: 'female',
    email: 'chinatsu@example.com',
    description: '女性だけのソフトボールチームです。',
    ground: ['さくら通り第二広場', '神奈川県横浜市西区', 35.4561, 139.6178],
  },
  {
    name: '横浜ドルフィンズ',
    sport: 'baseball',
    type: 'public',
    levelId: 4,
    city: 'Yokohama, Japan',
    crest: 'wave',
    captain: '平野 湊',
    email: 'minato@example.com',
    description: '草野球チームです。見学はいつでもどうぞ。',
    inviterCode: 'MINATO11',
    ground: ['新横浜河川敷野球場', '神奈川県横浜市港北区', 35.5145, 139.6063],
  },
  {
    name: '湘南サンライズ',
    sport: 'softball',
    levelId: 2,
    city: 'Fujisawa, Japan',
    crest: 'oak',
    captain: '小野寺 颯太',
    email: 'sota@example.com',
    description: '昨年できたばかりのチームです。半分以上が初心者なので、お手柔らかにお願いします。',
    ground: ['湘南台西グラウンド', '神奈川県藤沢市', 35.3961, 139.4622],
  },
  {
    name: '多摩川モーニングス',
    sport: 'baseball',
    city: 'Tokyo, Japan',
    captain: '石井 剛',
    email: 'tsuyoshi@example.com',
    description: '朝6時集合、9時解散。家族サービスと両立する早朝草野球チームです。',
    ground: ['多摩川六郷橋緑地 3号面', '東京都大田区', 35.5414, 139.7108],
  },
  {
    name: '世田谷ナイトオウルズ',
    sport: 'baseball',
    levelId: 5,
    gender: 'male',
    city: 'Tokyo, Japan',
    crest: 'comet',
    captain: '五十嵐 隼人',
    email: 'hayato@example.com',
    description: '区民リーグ1部所属。平日ナイターと土曜に活動しています。硬式経験者が多めです。',
    ground: ['二子橋公園野球場', '東京都世田谷区', 35.6102, 139.6241],
  },
  {
    name: 'さいたまクローバーズ',
    sport: 'softball',
    levelId: 2,
    city: 'Saitama, Japan',
    captain: '久保田 彩',
    captainGender: 'female',
    email: 'aya@example.com',
    description: '子ども連れ大歓迎の男女混合チームです。応援席はいつもにぎやかです。',
    ground: ['荒川総合運動広場 B面', '埼玉県さいたま市桜区', 35.8489, 139.6021],
  },
  {
    name: '幕張ベイサイドFC',
    sport: 'soccer',
    levelId: 4,
    gender: 'male',
    city: 'Chiba, Japan',
    captain: '永井 陸',
    email: 'riku@example.com',
    description: '千葉市社会人リーグ3部。土曜の夜に人工芝で活動しています。',
    ground: ['幕張海浜人工芝コート', '千葉県千葉市美浜区', 35.6431, 140.0412],
  },
  {
    name: '深川フットサル部',
    sport: 'futsal',
    levelId: 2,
    city: 'Tokyo, Japan',
    captain: '原 真由',
    captainGender: 'female',
    email: 'mayu@example.com',
    description: '職場の仲間で始めたフットサルチームです。男女混合、ケガなく楽しくがモットーです。',
    ground: ['深川スポーツ会館 体育室', '東京都江東区', 35.6716, 139.8003],
  },
  {
    name: '青葉台ジュニアーズ',
    sport: 'baseball',
    levelId: 2,
    ageGroup: 'under13',
    city: 'Yokohama, Japan',
    captain: '村上 信也',
    email: 'shinya@example.com',
    description: '小学生の軟式野球チームです。土日祝に活動しています。',
    ground: ['青葉台小学校 校庭', '神奈川県横浜市青葉区', 35.5432, 139.5171],
  },
  {
    name: '緑ヶ丘大学ソフト同好会',
    sport: 'softball',
    ageGroup: 'college',
    city: 'Yokohama, Japan',
    captain: '大西 奏',
    captainGender: 'female',
    email: 'kanade@example.com',
    players: 22,
    description: '部員22名。平日の昼間も試合ができます。',
    ground: ['緑ヶ丘大学 多目的グラウンド', '神奈川県横浜市緑区', 35.5121, 139.5384],
  },
  {
    name: '堀川ブルーハーツ',
    sport: 'softball',
    levelId: 5,
    gender: 'male',
    city: 'Nagoya, Japan',
    captain: '水谷 圭',
    email: 'kei@example.com',
    description: '東海地区の大会に出場しています。遠征も歓迎です。',
    ground: ['庄内緑地 ソフトボール場', '愛知県名古屋市西区', 35.2142, 136.8852],
  },
  {
    name: '淀川リリーズ',
    sport: 'softball',
    gender: 'female',
    city: 'Osaka, Japan',
    captain: '西川 美穂',
    captainGender: 'female',
    email: 'miho@example.com',
    description: '元部活女子が集まった、ゆるくて真剣なチームやで。',
    ground: ['淀川河川公園 西中島地区', '大阪府大阪市淀川区', 34.7221, 135.4983],
  },
  {
    name: '博多ウインズ',
    sport: 'baseball',
    city: 'Fukuoka, Japan',
    captain: '古賀 大地',
    email: 'daichi@example.com',
    description: '福岡市内で月3回活動。試合後の一杯までが野球です。',
    ground: ['雁の巣第4野球場', '福岡県福岡市東区', 33.6778, 130.4055],
  },
  {
    name: '豊平スノーベアーズ',
    sport: 'baseball',
    levelId: 3,
    city: 'Sapporo, Japan',
    captain: '三浦 健吾',
    email: 'kengo@example.com',
    description: '毎週日曜に試合をしています。冬は体育館で練習です。',
    ground: ['豊平川緑地 野球場', '北海道札幌市豊平区', 43.0431, 141.3702],
  },
];

/**
 * Adds a team, its captain and one ground for each plan. The captain's administrator role and the
 * ground are both needed later by addMatchOffers, which writes as the administrator and places
 * dated offers at the team's location.
 */
export function addOtherTeams({ store }: SeedContext, now: Date) {
  // One date serves the teams, the memberships and the users created here.
  const since = createCalendar(now)('-40 mon');
  for (const plan of otherTeams) {
    const { name, type = 'private', crest, captain, email, description, inviterCode, ground } = plan;
    // A plan that leaves these out describes a mixed adult team of level 3 with a male captain.
    const { captainGender = 'male', players = 14, levelId = 3, gender = 'coed', ageGroup = 'adult' } = plan;
    const sportId = sportIds[plan.sport];
    const place = cities.find(({ city }) => city === plan.city)!;
    // The country decides the language of the team and of a newly added captain, and which set of
    // portraits is used.
    const locale = place.country === 'JP' ? 'ja' : 'en';
    // Softball shares the baseball field, so four sports need three scenes.
    const scene = { futsal: 'hall', soccer: 'football', baseball: 'baseball', softball: 'baseball' }[plan.sport];
    const { id: teamId } = store.add('teams', {
      name,
      sportId,
      teamType: type,
      description,
      gender,
      locale,
      levelId,
      ageGroup,
      city: place.localName,
      placeId: place.placeId,
      timeZone: place.timeZone,
      locationCountryCode: place.country,
      locationLatitude: String(place.latitude),
      locationLongitude: String(place.longitude),
      logo: crest && `media:drawn/crest-${crest}.png`,
      photo: `media:drawn/field-${scene}-${email.split('@')[0]}.png`,
      referralCode: `TEAM${email.split('@')[0]}`.toUpperCase(),
      inviterCode,
      profileMembersCount: players,
      createdAt: since,
    });
    // Uses the whole address, so captains of the same gender and language still get different
    // pictures.
    const picture = `media:drawn/person-${captainGender}-${locale === 'ja' ? 'ja' : 'any'}-${email}.png`;
    // Reuses a user who already has this address, so that one person can lead a team here and
    // belong to another. That user keeps the name, picture and language already stored; the plan's
    // name then goes only into the membership below.
    const user =
      store.find('users', { email }) ??
      addUser(store, { name: captain, email, gender: captainGender }, picture, locale, since);
    store.add('members', { teamId, userId: user.id, name: captain, role: 'administrator', createdAt: since });
    // Without a ground of its own a team gets one named after it at its city's coordinates, such
    // as "Harbor Hawks ground", so each team here has a location.
    const [groundName, address, latitude, longitude] = ground ?? [
      `${name} ground`,
      place.localName,
      place.latitude,
      place.longitude,
    ];
    // Only Japan is written out; a ground in another country is stored with an empty text.
    const country = place.country === 'JP' ? 'Japan' : '';
    store.add('locations', { teamId, name: groundName, address, latitude, longitude, country });
  }
}
