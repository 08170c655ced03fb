// Conversations with the help desk.
import { agent } from '../services/helpDesk.ts';
import { DAY } from './calendar.ts';
import type { SeedContext } from './demoTeam.ts';

/** The user and the agent write in turn. */
const conversations = [
  {
    email: 'ann@example.com',
    subject: 'Moving a game to another season',
    daysAgo: 5,
    messages: [
      'I saved our first league game under last season. Can I move it without losing the score?',
      'You can. Edit the event and choose the other season; the score and the stats go with it.',
      'That worked, thank you!',
    ],
  },
  {
    email: 'yuki@example.com',
    subject: '管理者の追加について',
    daysAgo: 3,
    messages: [
      'チームの管理者を増やすことはできますか？',
      'はい。メンバーのプロフィールを編集して、権限を管理者に変更してください。',
    ],
  },
];

/**
 * Rows go in as user, ticket, comments, since each needs the id of the one before. The name comes
 * from the app user with the same email, or stays undefined.
 */
export function addTickets({ store }: SeedContext, now: Date) {
  for (const { email, subject, daysAgo, messages } of conversations) {
    const user = store.add('deskUsers', { email, name: store.find('users', { email })?.name });
    // Messages lie half a `DAY` apart: with `daysAgo` 5, messages 0, 1 and 2 fall 5, 4.5 and 4
    // days before `now`.
    const timeOf = (index: number) => new Date(now.getTime() - (daysAgo - index / 2) * DAY).toISOString();
    const { id: ticketId } = store.add('tickets', {
      userId: user.id,
      subject,
      description: messages[0],
      createdAt: timeOf(0),
      updatedAt: timeOf(messages.length - 1),
    });
    // The opening message is both the ticket's description and comment 0. Even indexes are the
    // user's and odd ones the agent's, so a conversation has to start with the user.
    for (const [index, body] of messages.entries())
      store.add('ticketComments', {
        ticketId,
        authorId: index % 2 ? agent.id : user.id,
        body,
        createdAt: timeOf(index),
      });
  }
}
