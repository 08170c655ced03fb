// Comments on the album's newest files, and what followers have left there.
import { addComments, type DemoTeam } from './demoTeam.ts';

const FILES_WITH_REACTIONS = 4;
const texts = {
  en: ['Great shot!', 'That one goes on the clubhouse wall.', 'Well played, all of you.'],
  ja: ['いい写真ですね！', '部室に飾りましょう。', 'みなさん、お疲れさまでした。'],
} as const;

export function addAlbumReactions(demoTeam: DemoTeam) {
  const { store, teamId, plan, members } = demoTeam;
  const [first, second, fromFollower] = texts[plan.language === 'ja' ? 'ja' : 'en'];
  // Only members with a user account can be named as commenters.
  const names = [...members].filter(([, { userId }]) => userId).map(([name]) => name);
  const followers = store.where('followers', { teamId }).slice(0, 3);
  const files = store.where('albumFiles', { teamId }).slice(-FILES_WITH_REACTIONS);
  // The two commenters shift by one member per file, and the remainder wraps round: with three
  // names, the third file gets the third and the first.
  for (const [i, { id, publishLevel, createdAt }] of files.entries()) {
    addComments(demoTeam, 'file', id, createdAt, [
      [names[i % names.length]!, first],
      [names[(i + 1) % names.length]!, second],
    ]);
    // Followers react only to files published at the "fan" level. There the first one comments and
    // up to three like the file, with `followerId` in place of a user id.
    if (publishLevel !== 'fan' || !followers[0]) continue;
    const target = { teamId, about: 'file', aboutId: id } as const;
    store.add('comments', { ...target, followerId: followers[0].id, content: fromFollower });
    for (const follower of followers) store.add('likes', { ...target, followerId: follower.id });
  }
}
