/** The paths of the team app, most of them declared. */
import { files, flag, ids, int, ni, ns, nullFloat, nullText, text, texts, time } from './fields.ts';
import { type Call, found, type Router, refuse } from './http.ts';
import { tokenFor } from './identity.ts';
import { resource } from './resource.ts';
import type { Row, Store } from './store.ts';

const T = 'teams/:teamId';
/**
 * An unknown id, such as the 0 of a member without an account, gives an empty person, so author
 * need not check.
 */
const person = (store: Store, id: number) => store.find('users', { id }) ?? { id: 0, name: '', profileImage: null };
const author = (row: Row, { store }: Call) => {
  const p = person(store, row.userId);
  return { userId: p.id, userName: p.name, userProfileImage: ns(p.profileImage) };
};

export function teamPaths(router: Router) {
  const { route } = router;
  // Picks the fields by name, so that the password in the same row stays out of the replies.
  const user = (u: Row) => ({
    id: u.id,
    name: u.name,
    email: u.email,
    birthday: u.birthday,
    gender: u.gender,
    profileImage: ns(u.profileImage),
  });

  route(
    'POST',
    'login',
    ({ store, body }) => {
      const u = store.find('users', { email: body.email, password: body.password });
      // A failed login answers with HTTP status 422; the 401 is only in the body.
      return u
        ? router.signIn(u.id, user(u))
        : Response.json({ code: 401, message: 'Wrong e-mail or password' }, { status: 422 });
    },
    true,
  );
  route('POST', 'logout', ({ request }) => router.signOut(request), true);
  route('GET', 'users/me', (c) => user(c.user));
  route('GET', 'users/token', (c) => ({ token: tokenFor(String(c.user.id)) }));
  // Gives one entry for each membership of the user, with that membership's role. The team must
  // exist, as its logo is read without a check.
  route('GET', 'myteams', ({ store, user: u }) =>
    store.where('members', { userId: u.id }).map((m) => {
      const team = store.find('teams', { id: m.teamId })!;
      return {
        ...team,
        logo: ns(team.logo),
        role: m.role,
        membersCount: store.where('members', { teamId: team.id }).length,
        hasCreatedEvent: store.where('events', { teamId: team.id }).length > 0,
      };
    }),
  );

  resource(
    router,
    `${T}/locations`,
    {
      name: text,
      description: text,
      address: text,
      website: text,
      country: text,
      placeId: nullText,
      latitude: nullFloat,
      longitude: nullFloat,
    },
    { table: 'locations', need: ['name'], order: 'name' },
  );
  resource(
    router,
    `${T}/equipments`,
    { name: text, description: text, required: flag, teamMemberId: int },
    { table: 'equipments', need: ['name'] },
  );

  // Kept in a constant because the lists further down call `events.list` with rows they have
  // picked themselves.
  const events = resource(
    router,
    `${T}/events`,
    {
      eventType: text,
      title: text,
      content: text,
      startsAt: time,
      endsAt: time,
      allDay: flag,
      locationId: int,
      opponentId: int,
      seasonId: int,
      tournamentId: int,
      teamMembers: ids,
      opponentMembers: ids,
      publishLevel: text,
      equipment: flag,
      notifyTeam: flag,
      files,
    },
    {
      table: 'events',
      need: ['title', 'startsAt'],
      order: 'startsAt',
      owns: { attendances: 'eventId', eventComments: 'eventId' },
      // Without the query parameter, or with an empty one, events of each type pass.
      where: (e, { query }) => !query.get('eventType') || e.eventType === query.get('eventType'),
      saving: (e, c, old) => {
        // Sets the author only when there is none, so a later edit by someone else does not take
        // the event over.
        e.userId ??= c.user.id;
        // Compares the values as they are, so both must be in a form that sorts by time. An event
        // without an end passes, since the comparison is then false.
        if (e.endsAt < e.startsAt) refuse(400, 'The event ends before it starts');
      },
      // Works the counts out anew from the answers. With 12 members and 5 answers, 3 of them
      // going, there are 3 attendees, 2 absentees and 7 without an answer.
      also: (e, c) => {
        const answers = c.store.where('attendances', { eventId: e.id });
        const going = answers.filter((a) => a.going).length;
        return {
          ...author(e, c),
          location: c.store.find('locations', { id: e.locationId }),
          attendeesCount: going,
          absenteesCount: answers.length - going,
          nonrespondentsCount: c.store.where('members', { teamId: e.teamId }).length - answers.length,
          commentsCount: c.store.where('eventComments', { eventId: e.id }).length,
          ...likes(c, e.id),
        };
      },
    },
  );
  // Stands after the resource that uses it, which works because `also` needs an event and runs
  // only once this constant is set.
  const likes = ({ store, user: u }: Call, eventId: number) => {
    const all = store.where('eventLikes', { eventId });
    return { likesCount: all.length, liked: all.some((l) => l.userId === u.id) };
  };

  // The end of an event decides, not its start, so one that is still running counts as upcoming.
  // The last list adds that the user has not answered yet.
  const lists: Record<string, (e: Row, c: Call) => boolean> = {
    upcomingEvents: (e) => Date.parse(e.endsAt) >= Date.now(),
    pastEvents: (e) => Date.parse(e.endsAt) < Date.now(),
    unrespondedEvents: (e, c) =>
      Date.parse(e.endsAt) >= Date.now() && !c.store.find('attendances', { eventId: e.id, userId: c.user.id }),
  };
  // The path parameters serve directly as the match, so their names must be field names of the
  // table and their ids numbers, as the store compares with ===.
  for (const [name, wanted] of Object.entries(lists))
    route('GET', `${T}/${name}`, (c) =>
      events.list(
        c,
        c.store.where('events', c.params).filter((e) => wanted(e, c)),
      ),
    );

  const E = `${T}/events/:eventId`;
  resource(
    router,
    `${E}/comments`,
    { content: text },
    {
      table: 'eventComments',
      need: ['content'],
      order: 'createdAt',
      saving: (r, c) => {
        r.userId ??= c.user.id;
      },
      also: author,
    },
  );
  // The stored row is spread last and wins over the defaults. Without a row the reply has id 0 and
  // going false, so only the id tells no answer from a refusal.
  const attendance = (row: Row | undefined, c: Call) => ({
    id: 0,
    eventId: c.params.eventId,
    userId: c.user.id,
    teamMemberId: ni(c.store.find('members', { teamId: c.params.teamId, userId: c.user.id })?.id),
    going: false,
    requiredEquipments: [],
    ...row,
  });
  route('GET', `${E}/attendance`, (c) =>
    attendance(c.store.find('attendances', { eventId: c.params.eventId, userId: c.user.id }), c),
  );
  route('POST', `${E}/attendances`, (c) =>
    attendance(c.store.add('attendances', { ...c.params, userId: c.user.id, going: c.body.going }), c),
  );
  route('PUT', `${E}/attendances/:id`, (c) => {
    // Team, event and id must all fit, so an answer to another event is not found.
    const row = found(c.store.find('attendances', c.params));
    if (row.going === c.body.going) {
      c.store.remove('attendances', c.params);
      return attendance(undefined, c);
    } // the same answer again takes it back
    // Object.assign changes the stored row itself, which is all the update needs.
    return attendance(Object.assign(row, { going: c.body.going }), c);
  });
  // The values are compared with `going` of the member's answer. A member without an answer has
  // undefined there, which equals neither true nor false and so falls only into the third group.
  const groups: Record<string, boolean | undefined> = {
    attendeesByTypes: true,
    absenteesByTypes: false,
    nonrespondentsByTypes: undefined,
  };
  for (const [name, going] of Object.entries(groups))
    route('GET', `${E}/${name}`, (c) => {
      const members = c.store
        .where('members', { teamId: c.params.teamId })
        .filter((m) => c.store.find('attendances', { eventId: c.params.eventId, userId: m.userId })?.going === going);
      // Only types that occur among the chosen members get a key; with no members the reply is an
      // empty object.
      return Object.groupBy(
        members.map((m) => ({
          id: m.id,
          teamMemberId: m.id,
          memberType: m.memberType,
          number: m.number,
          position: m.position,
          ...author(m, c),
        })),
        (m) => m.memberType,
      );
    });

  // Choice ids start at 1 in each post, so votes are looked up by post and choice together. A post
  // without choices gives an empty list.
  const choice = (p: Row, c: Call) =>
    (p.choices ?? []).map((o: Row) => ({
      id: ni(o.id),
      title: ns(o.title),
      votes: c.store
        .where('votes', { postId: p.id, choiceId: o.id })
        .map((v) => ({ id: v.id, userId: ni(v.userId), name: ns(person(c.store, v.userId).name) })),
    }));
  resource(
    router,
    `${T}/posts`,
    { title: text, content: text, postType: text, multipleChoice: flag, choiceAddable: flag, pollEndsAt: time, files },
    {
      table: 'posts',
      need: ['postType'],
      order: 'createdAt',
      owns: { votes: 'postId', postReactions: 'postId' },
      saving: (p, c, old) => {
        p.userId ??= c.user.id;
        // Choices are made only when the post is new: 'Yes' and 'No' get the ids 1 and 2. A later
        // edit leaves them alone, so the votes keep pointing to the right choice.
        if (!old)
          p.choices = (texts.read(c.body.choices) ?? []).map((title: string, i: number) => ({ id: i + 1, title }));
      },
      // The Set counts voters, not votes: a user who picks two choices of one poll counts once.
      // `userId` comes after the author's fields and replaces the one there.
      also: (p, c) => {
        const reactions = c.store.where('postReactions', { postId: p.id });
        return {
          ...author(p, c),
          userId: ni(p.userId),
          choices: choice(p, c),
          votersCount: new Set(c.store.where('votes', { postId: p.id }).map((v) => v.userId)).size,
          reactionsCount: reactions.length,
          reaction: reactions.some((r) => r.userId === c.user.id) ? 'like' : '',
        };
      },
    },
  );
  const P = `${T}/posts/:postId`;
  // Works as a switch: the first call adds the user's reaction, the next one removes it.
  route('POST', `${P}/reactions`, ({ store, params: { postId }, user: u }) => {
    const mine = { postId, userId: u.id };
    if (store.find('postReactions', mine)) store.remove('postReactions', mine);
    else store.add('postReactions', mine);
  });
  route('POST', `${P}/choices/:choiceId/votes`, ({ store, params: { postId, choiceId }, user: u }) => {
    // With a single choice the user's earlier votes in this post go before the new one is added,
    // so a vote moves; with multiple choice they stay. A missing post is refused before any vote
    // changes.
    if (!found(store.find('posts', { id: postId })).multipleChoice) store.remove('votes', { postId, userId: u.id });
    store.add('votes', { postId, choiceId, userId: u.id });
  });
  // The user's id is part of the match, so the id of someone else's vote removes nothing and
  // raises no error.
  route('DELETE', `${P}/choices/:choiceId/votes/:id`, ({ store, params: { postId, id }, user: u }) =>
    store.remove('votes', { postId, id, userId: u.id }),
  );
  route(
    'GET',
    'stream',
    ({ request }) =>
      new Response(
        new ReadableStream({
          // Sends the numbers 0 to 3 with a pause of 200 ms after each, then closes, so the stream
          // lasts about 0.8 seconds. The blank line after each number ends one event in this
          // format.
          async start(c) {
            for (let i = 0; i < 4; i++) {
              c.enqueue(new TextEncoder().encode(`data: ${i}\n\n`));
              await new Promise((r) => setTimeout(r, 200));
            }
            c.close();
          },
        }),
        { headers: { 'content-type': 'text/event-stream' } },
      ),
    true,
  );
  // Gives back only the size of what arrived; the bytes are not kept here.
  route('PUT', 'upload/:id', async ({ body }) => ({ size: body.size }), true);
  route('POST', 'topics/:topic/users', () => ({}));
}
