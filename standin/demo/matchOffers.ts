// The match offers of the demo, with their applications and comments. Nearly all are by Japanese teams.
import { openMatchRoom } from '../matchOffers/applications.ts';
import { ApplyStatus } from '../matchOffers/records.ts';
import type { Row } from '../tables.ts';
import { createCalendar, MINUTE } from './calendar.ts';
import type { SeedContext } from './demoTeam.ts';
import type { Day, NameAndText } from './plan.ts';

/**
 * One offer as written by hand; addMatchOffers turns it into rows. Teams are given by name, and
 * dates are relative to now, so the demo doesn't age.
 */
interface OfferPlan {
  /**
   * The hosting team's name. It must equal a name in the store exactly, and that team must have an
   * administrator, or authorOf throws.
   */
  by: string;
  title: string;
  content: string;
  /** Absent while date and place are open. */
  day?: Day;
  /** Start time and hours, like "13:00 2". Absent for a whole day. */
  at?: string;
  /**
   * Free text that is stored as written, which lets it hold an amount in either currency, a split
   * of the costs or "undecided".
   */
  fee?: string;
  /** How many opponents are wanted. */
  wanted?: number;
  /**
   * Stored the other way round, as isOpen. It is independent of the applications: an offer with an
   * approved team stays open unless this is set.
   */
  isClosed?: boolean;
  /**
   * How many pictures to attach. addPhoto makes up their names, so none are listed here.
   */
  photos?: number;
  /**
   * Oldest first, since the position sets the time of each. An approved one also opens a match
   * room.
   */
  applications?: [team: string, status: keyof typeof ApplyStatus][];
  /**
   * Pairs of team name and text, oldest first. Each is posted by that team's administrator, and
   * one whose name equals the offer's host is marked as the host's.
   */
  comments?: NameAndText[];
}

/**
 * A team name, unlike the plan called minato that index.ts builds. Sharing one constant keeps the
 * hosts, applicants and commenters below spelled alike, as they are matched by exact text.
 */
const minato = 'みなとシーガルズ';
const sanders = '川崎サンダース';

/** Oldest first. */
const offers: OfferPlan[] = [
  {
    by: minato,
    title: '日曜の練習試合のお相手を募集します',
    content: '7回または90分。審判は攻撃側でお願いします。',
    day: '-3 sun',
    at: '10:00 2',
    fee: 'グラウンド代 2,000円',
    applications: [['根岸ファイターズ', 'approved']],
  },
  {
    by: sanders,
    title: '平日ナイターでダブルヘッダー',
    content: '5回×2試合です。終了しました。ありがとうございました！',
    day: '-2 wed',
    at: '19:00 2',
    fee: '照明代 3,500円',
    isClosed: true,
    applications: [['緑ヶ丘大学ソフト同好会', 'approved']],
  },
  {
    by: 'Harbor Hawks',
    title: 'Friendly before the season',
    content: 'Seven innings, wooden bats, burgers afterwards.',
    day: '4 sun',
    at: '11:00 2',
    fee: '$60 per team',
  },
  {
    by: '豊平スノーベアーズ',
    title: '日曜午前 軟式の対戦相手募集（豊平川緑地）',
    content: '9回制、2時間半で新しいイニングに入りません。ベンチは一塁側をお使いください。',
    day: '3 sun',
    at: '09:00 3',
    fee: '1チーム 3,000円',
  },
  {
    by: '博多ウインズ',
    title: '【福岡市東区】土曜の午後、練習試合しませんか',
    content: '草野球歴の浅いメンバーが半分くらいいます。ヤジなしで楽しくやれるチームさん、ぜひ！',
    day: '2 sat',
    at: '13:00 2',
    fee: '2,500円（折半）',
    photos: 2,
  },
  {
    by: '淀川リリーズ',
    title: '女子ソフト 練習試合の相手さん募集中です',
    content: 'ウインドミルの投手がいます。男女混合チームさんもOKです。更衣室あり。',
    day: '4 sun',
    at: '10:00 3',
    fee: '無料',
  },
  {
    by: '堀川ブルーハーツ',
    title: '東海大会前の強化試合（上級以上）',
    content: '3号ゴム球、投球距離14.02m。2試合お願いできるチームを希望します。遠方からの参加も歓迎です。',
    day: '3 sat',
    at: '09:00 5',
    fee: '1チーム 4,000円',
    wanted: 2,
    applications: [[sanders, 'pending']],
  },
  {
    by: '青葉台ジュニアーズ',
    title: '小学生（低学年）の練習試合をお願いします',
    content: 'Cチーム（3年生以下）同士でお願いします。車は5台まで停められます。お茶当番はなしで大丈夫です。',
    day: '2 sat',
    at: '09:00 2',
    fee: 'なし',
    comments: [
      ['横浜ドルフィンズ', '審判のお手伝いが必要でしたら声をかけてください。'],
      ['青葉台ジュニアーズ', 'ありがとうございます！球審をお願いできると助かります。'],
    ],
  },
  {
    by: '幕張ベイサイドFC',
    title: 'TRM募集 土曜19時〜 人工芝フルコート',
    content: '25分×4本。ビブスはこちらで用意します。キーパーがいるチームでお願いします。',
    day: '1 sat',
    at: '19:00 2',
    fee: '1チーム 12,000円',
    photos: 1,
  },
  {
    by: '深川フットサル部',
    title: '金曜夜にミックスで2時間、対戦相手さん募集！',
    content: '女性が常に1人以上コートに入るルールです。初心者だけの回もつくります。',
    day: '1 fri',
    at: '19:00 2',
    fee: '1人 800円',
    wanted: 2,
    applications: [['幕張ベイサイドFC', 'refused']],
  },
  {
    by: '横浜ドルフィンズ',
    title: '軟式の対戦相手を募集（新横浜・駐車場あり）',
    content: '中級程度、9回制でお願いします。助っ人は2名まで可とします。',
    day: '4 sat',
    at: '14:00 3',
    fee: '1チーム 8,000円',
    photos: 3,
  },
  {
    by: 'さくら通りレディース',
    title: '混合チームとの試合希望',
    content: '女性投手でお願いできるチームを探しています。',
    day: '5 sat',
    at: '10:00 2',
    fee: '無料',
    applications: [[minato, 'refused']],
  },
  {
    by: '多摩川モーニングス',
    title: '早朝6時プレイボール！日曜の朝活野球',
    content: '8時には撤収します。雨天時は前日20時までにご連絡します。',
    day: '1 sun',
    at: '06:00 2',
    fee: '1チーム 1,500円',
  },
  {
    by: '多摩川モーニングス',
    title: '早朝6時プレイボール！土曜の部',
    content: '日曜と同じく2時間で終わります。人数が足りなければこちらから貸し出します。',
    day: '2 sat',
    at: '06:00 2',
    fee: '1チーム 1,500円',
    applications: [['横浜ドルフィンズ', 'approved']],
  },
  {
    by: '世田谷ナイトオウルズ',
    title: '【1部〜2部レベル】火曜ナイター 対戦希望',
    content: 'M号球、木製・複合バットどちらも可。審判2名を手配済みです（審判代込み）。',
    day: '2 tue',
    at: '19:00 2',
    fee: '1チーム 9,000円',
  },
  {
    by: '世田谷ナイトオウルズ',
    title: '公式戦前の調整試合（土曜午後）',
    content: 'エースが投げます。本気で向かってきてくれるチームを募集！',
    day: '3 sat',
    at: '15:00 3',
    fee: '1チーム 9,000円',
    isClosed: true,
    applications: [['横浜ドルフィンズ', 'approved']],
  },
  {
    by: 'さいたまクローバーズ',
    title: 'お子さん連れOK！男女混合ソフトのお相手募集',
    content: 'スローピッチです。三振なし、全員打席に立ちます。試合後に芋煮をします。',
    day: '3 sun',
    at: '10:00 3',
    fee: '大人 500円（芋煮代込み）',
    wanted: 3,
    applications: [
      ['湘南サンライズ', 'approved'],
      [minato, 'withdrawn'],
    ],
    comments: [
      ['湘南サンライズ', '子ども用のヘルメットはお借りできますか？'],
      ['さいたまクローバーズ', '5つあります。サイズはS〜Mです。'],
    ],
  },
  {
    by: 'さいたまクローバーズ',
    title: '祝日の交流会 4チームで総当たり',
    content: '日程は参加チームのみなさんと相談して決めます。まずはお気軽にご応募ください。',
    wanted: 3,
    fee: '未定',
  },
  {
    by: '緑ヶ丘大学ソフト同好会',
    title: '平日の昼に試合できるチームさんいませんか',
    content: '授業の合間なので5回でお願いします。社会人チームさんの胸を借りたいです！',
    day: '1 thu',
    at: '13:00 2',
    fee: '無料',
  },
  {
    by: '緑ヶ丘大学ソフト同好会',
    title: '新人戦（1・2年生中心）の練習試合',
    content: '水曜の午後、大学のグラウンドです。正門で受付をお願いします。',
    day: '2 wed',
    at: '14:00 2',
    fee: '無料',
  },
  {
    by: '湘南サンライズ',
    title: '初心者チームです。日曜の午前にお相手ください',
    content: 'まだ1勝もしていません。四球が多くても怒らないチームさん、よろしくお願いします。',
    day: '1 sun',
    at: '10:00 2',
    fee: '1チーム 1,000円',
    applications: [[minato, 'approved']],
    comments: [
      [minato, '駐車場から近いのは北門と南門のどちらですか？'],
      ['湘南サンライズ', '南門です。9時に開きます。'],
    ],
  },
  {
    by: '湘南サンライズ',
    title: '合同練習＋ミニゲーム（月曜祝日）',
    content: 'シートノックを一緒にやって、最後に3回だけ試合をしましょう。',
    day: '4 mon',
    at: '09:00 3',
    fee: '1チーム 1,000円',
  },
  {
    by: '根岸ファイターズ',
    title: '練習試合のお相手を募集します',
    content: 'グラウンドと審判はこちらで手配済みです。初級〜中級のチームを希望します。',
    day: '2 sun',
    at: '13:00 2',
    fee: '1チーム 5,000円',
    photos: 1,
    applications: [[minato, 'cancelledByHost']],
  },
  {
    by: '根岸ファイターズ',
    title: '急募！今度の日曜、相手チームの都合でキャンセルが出ました',
    content: '根岸で13時からです。ユニフォームが揃っていなくても構いません。前日の夜まで待ちます。',
    day: '1 sun',
    at: '13:00 2',
    fee: '1チーム 3,000円',
    applications: [['さくら通りレディース', 'approved']],
  },
  {
    by: '横浜ドルフィンズ',
    title: '日曜午前 ドラフト会議（混成チーム紅白戦）',
    content: '2チーム合同でメンバーをくじ引きします。助っ人探しの場にもどうぞ。',
    day: '3 sun',
    at: '09:00 3',
    fee: '1人 500円',
  },
  {
    by: '幕張ベイサイドFC',
    title: '日曜夕方 7人制でもOKです',
    content: '人数に合わせて7人制か8人制にします。スパイクは人工芝用でお願いします。',
    day: '2 sun',
    at: '17:00 2',
    fee: '1チーム 8,000円',
  },
  {
    by: '深川フットサル部',
    title: '水曜20時 エンジョイ限定',
    content: 'スライディング禁止、得点した人は次の1点までキーパーです。',
    day: '1 wed',
    at: '20:00 1',
    fee: '1チーム 4,000円',
  },
  {
    by: '青葉台ジュニアーズ',
    title: '高学年 日曜午後の練習試合',
    content: '5・6年生のAチームです。グラウンド整備は両チームでお願いします。',
    day: '2 sun',
    at: '13:00 3',
    fee: 'なし',
  },
  {
    by: 'さくら通りレディース',
    title: '平日昼間のママさんソフト',
    content: '10時開始、幼稚園のお迎えに間に合うように12時には終わります。',
    day: '1 tue',
    at: '10:00 2',
    fee: '無料',
  },
  {
    by: '博多ウインズ',
    title: '九州遠征のチームさん、1試合いかがですか',
    content: '旅行のついでに野球をしませんか。日程はご相談ください。もつ鍋の店も予約します。',
    fee: '無料',
  },
  {
    by: '堀川ブルーハーツ',
    title: '金曜ナイター 6〜7回',
    content: '守備練習を兼ねた試合です。両チームで投手を出し合いましょう。',
    day: '2 fri',
    at: '19:00 2',
    fee: '照明代を折半',
  },
  {
    by: '淀川リリーズ',
    title: '3チームで変則ダブルヘッダー（土曜）',
    content: 'あと1チームだけ探しています。お昼はたこ焼きをやきます！',
    day: '3 sat',
    at: '10:00 5',
    fee: '1チーム 2,000円',
    photos: 2,
  },
  {
    by: '豊平スノーベアーズ',
    title: '木曜ナイター 7回制（豊平川緑地）',
    content: '冷えるので防寒着をお忘れなく。2時間で新しい回に入りません。',
    day: '2 thu',
    at: '18:30 2',
    fee: '照明代 4,200円を折半',
  },
  {
    by: '根岸ファイターズ',
    title: '第5回 磯子カップ 参加チーム募集',
    content: '8チームのトーナメントです。優勝チームには地元のお米30kg！開会式は8時45分です。',
    day: '6 sun',
    fee: '1チーム 15,000円',
    wanted: 7,
    photos: 4,
    applications: [
      ['横浜ドルフィンズ', 'refused'],
      ['さくら通りレディース', 'approved'],
      ['湘南サンライズ', 'approved'],
      ['緑ヶ丘大学ソフト同好会', 'pending'],
    ],
  },
  {
    by: minato,
    title: '土曜朝の練習試合（中級まで）',
    content: '根岸ファイターズさんに決まりました。ありがとうございました。',
    day: '2 sat',
    at: '08:00 2',
    fee: 'グラウンド代 3,000円を折半',
    applications: [
      ['根岸ファイターズ', 'approved'],
      ['湘南サンライズ', 'refused'],
    ],
  },
  {
    by: sanders,
    title: '川崎ソフト交流戦 参加チーム募集',
    content: '4チームの総当たりを予定しています。日程は参加チームで相談します。',
    fee: '未定',
    wanted: 3,
    applications: [
      ['さいたまクローバーズ', 'approved'],
      ['根岸ファイターズ', 'pending'],
    ],
  },
  {
    by: sanders,
    title: '水曜ナイターで対戦しませんか（丸子）',
    content: '19時から2時間、照明代を折半でお願いします。東横線の新丸子駅から歩いて10分です。',
    day: '3 wed',
    at: '19:00 2',
    fee: '照明代を折半（約3,500円）',
    photos: 1,
    applications: [
      [minato, 'pending'],
      ['緑ヶ丘大学ソフト同好会', 'pending'],
    ],
    comments: [
      ['緑ヶ丘大学ソフト同好会', '駅からの道は暗いですか？自転車で行く予定です。'],
      [sanders, '土手沿いは暗いので、商店街側から来てください。駐輪場があります。'],
      [minato, '7回まででしょうか？'],
    ],
  },
  {
    by: minato,
    title: 'リーグ戦前の調整試合',
    content: '一度締め切りましたが、日程が決まり次第また募集します。',
    isClosed: true,
    fee: '未定',
  },
  {
    by: minato,
    title: '午後のグラウンドが空いています',
    content:
      '港の見える丘グラウンドを13時から15時まで押さえています。レベルは問いません。楽しく試合ができるチームを募集します。',
    day: '3 sun',
    at: '13:00 2',
    fee: 'グラウンド代 3,000円',
    wanted: 2,
    photos: 2,
    applications: [
      ['さくら通りレディース', 'approved'],
      [sanders, 'pending'],
      ['湘南サンライズ', 'pending'],
    ],
    comments: [
      ['根岸ファイターズ', '駐車場は何台分ありますか？'],
      [minato, '8台分です。乗り合わせでお願いします。'],
    ],
  },
  {
    by: '多摩川モーニングス',
    title: '日曜の朝、もう1試合できます',
    content: '6時からの試合のあと、8時から10時まで同じ面が空いています。連戦でも大丈夫です！',
    day: '4 sun',
    at: '08:00 2',
    fee: '1チーム 1,500円',
  },
];

/** The days before the game on which applications should be in. */
const DUE_DAYS = 4;
/**
 * Spreads the offers over time: the last in the list is nine hours old, the one before it
 * eighteen, and so on.
 */
const HOURS_BETWEEN_OFFERS = 9;

/**
 * Turns each plan into an offer row, then adds its photos, applications and comments, which need
 * the offer's id. The teams must already be in the store, each with an administrator, and a team
 * that hosts an offer with a day also needs a location. All times are counted back from the
 * offer's age, so that applications and comments come after the offer and before now.
 */
export function addMatchOffers(seeding: SeedContext, now: Date) {
  const { store } = seeding;
  // Gives a date from a day such as "3 sun", a time, and a number of minutes to shift it by, which
  // may be negative.
  const dateAt = createCalendar(now);
  // Maps a team's name to its administrator. When a key repeats, the Map constructor keeps the
  // last value, which is why the list is reversed first. It is built once, so administrators added
  // later aren't found.
  const administrators = new Map(
    store
      .where('members', { role: 'administrator' })
      .map((member) => [store.get('teams', member.teamId)!.name, member] as const)
      .reverse(), // a team's first administrator wins
  );
  // A larger number lies further in the past, so whatever happens after an offer subtracts from
  // the offer's age.
  const minutesAgo = (minutes: number) => new Date(now.getTime() - minutes * MINUTE).toISOString();
  // Returns just these two fields because the result is spread into new rows; spreading the whole
  // member would carry its id and other columns along. A name without an administrator throws
  // here.
  const authorOf = (team: string) => {
    const { teamId, userId } = administrators.get(team)!;
    return { teamId, userId };
  };

  offers.forEach((plan, i) => {
    // The defaults mean one opponent wanted and nothing attached, so the loops below simply don't
    // run for a plan that leaves these out.
    const {
      by,
      title,
      content,
      day,
      at,
      fee,
      wanted = 1,
      isClosed,
      photos = 0,
      applications = [],
      comments = [],
    } = plan;
    // "10:00 2" gives the time "10:00" and the hours "2", which become a shift of 120 minutes for
    // the end. Without it both are undefined, and the end is the same moment as the start.
    const [time, hours] = at?.split(' ') ?? [];
    const host = authorOf(by);
    const team = store.get('teams', host.teamId)!;
    // In minutes. The last offer has an age of 1 * 9 * 60 = 540, which leaves room for the
    // applications and comments that follow it within those nine hours.
    const age = (offers.length - i) * HOURS_BETWEEN_OFFERS * 60;
    // An offer is for the whole day if it has a day but no time, like the cup on "6 sun". Without
    // a day the three dates are null, the location is 0 and allDay is false, since the date is
    // still open. Applications are due at 21:00 four days before the game, so a Sunday game closes
    // on the Wednesday. The host's location is looked up just for offers with a day, and there it
    // must exist. Sport and level are copied from the host's team.
    const offer = store.add('matchOffers', {
      ...host,
      title,
      content,
      fee,
      allDay: !!day && !at,
      eventStartsAt: day ? dateAt(day, time) : null,
      eventEndsAt: day ? dateAt(day, time, Number(hours ?? 0) * 60) : null,
      offerEndsAt: day ? dateAt(day, '21:00', -DUE_DAYS * 24 * 60) : null,
      locationId: day ? store.find('locations', { teamId: host.teamId })!.id : 0,
      maxTeams: wanted,
      sportId: team.sportId,
      level: team.levelId,
      isOpen: !isClosed,
      createdAt: minutesAgo(age),
    });
    const matchOfferId = offer.id;
    for (let photo = 0; photo < photos; photo++) addPhoto(seeding, offer, photo);
    // The first application comes an hour after the offer and the others follow 25 minutes apart.
    // For the second to last offer, 1080 minutes old, its three applications are 1020, 995 and 970
    // minutes old.
    applications.forEach(([applicant, status], order) => {
      // The plan names the status by its key, and the row stores the value ApplyStatus has for it.
      const application = store.add('matchOfferApplications', {
        matchOfferId,
        ...authorOf(applicant),
        applyStatus: ApplyStatus[status],
        createdAt: minutesAgo(age - 60 - order * 25),
      });
      // The room is opened from both rows, so the offer and the application have to be stored
      // first.
      if (status === 'approved') openMatchRoom(seeding, offer, application);
    });
    comments.forEach(([author, text], order) => {
      // Comments start half an hour after the offer and are 45 minutes apart, so an answer is
      // later than its question. In an offer 1080 minutes old, the question is 1050 minutes old
      // and the host's answer 1005.
      const createdAt = minutesAgo(age - 30 - order * 45);
      // Compares team names, so a plan must spell its host the same way in both places.
      const isHost = author === by;
      store.add('matchOfferComments', { matchOfferId, ...authorOf(author), isHost, content: text, createdAt });
    });
  });
}

/**
 * Attaches one drawn picture that suits the offer's sport. 2 and 3 are the ids of futsal and
 * soccer in otherTeams.ts; baseball and softball both fall through to the baseball field.
 */
function addPhoto({ store }: SeedContext, { id: matchOfferId, sportId }: Row<'matchOffers'>, index: number) {
  const scene = sportId === 2 ? 'hall' : sportId === 3 ? 'football' : 'baseball';
  // The offer's id and the index make the address differ for each photo. The index counts from 0
  // but the file name from 1: the first photo of offer 5 is "offer5-0" here and "photo1.png" in
  // the row.
  const url = `media:drawn/field-${scene}-offer${matchOfferId}-${index}.png`;
  store.add('matchOfferFiles', { matchOfferId, name: `photo${index + 1}.png`, fileType: 'image/png', url, sent: true });
}
