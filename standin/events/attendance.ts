// Who comes to an event: answers, lists of respondents, reminders, and the equipment that comes with them.
import type { Attendance, EquipmentRecord, FamilyAttendance } from '../../src/api/records/index.ts';
import { fields, flag, number } from '../kit/kinds.ts';
import { found, refuse } from '../kit/refusal.ts';
import type { Asking, Call, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { nullFlag, nullId, nullText } from '../kit/wire.ts';
import { tell } from '../notifications/tell.ts';
import type { Row } from '../tables.ts';
import { family } from '../teams/members.ts';
import { byType, memberOf, members, nameOf, pictureOf, player, respondent } from '../teams/people.ts';
import { say } from '../texts.ts';

type Event = Row<'events'>;
type Member = Row<'members'>;
const E = 'teams/:teamId/events/:eventId';
type EventCall = Call<{ eventId: number }>;

const answerOf = (store: Store, eventId: number, teamMemberId: number) =>
  store.find('attendances', { teamMemberId, eventId });

/** The members by their answer. */
export function respondents({ store }: Pick<Asking, 'store'>, event: Event) {
  const answers = new Map(
    store.where('attendances', { eventId: event.id }).map(({ teamMemberId, going }) => [teamMemberId, going]),
  );
  const by = (wanted: boolean | undefined) =>
    members({ store, teamId: event.teamId }).filter(({ id }) => answers.get(id) === wanted);
  return { attendees: by(true), absentees: by(false), nonrespondents: by(undefined) };
}

/** The team's equipment by whether its owner comes. */
export function readiness({ store }: Pick<Asking, 'store'>, event: Event) {
  const items = store.where('equipments', { teamId: event.teamId });
  const by = (wanted: boolean | undefined) =>
    items.filter(({ teamMemberId }) => answerOf(store, event.id, teamMemberId)?.going === wanted);
  return { ready: by(true), notReady: by(false), unconfirmed: by(undefined) };
}

export function equipmentRecord(item: Row<'equipments'>, { store }: Asking): EquipmentRecord {
  const { id, name, description, required, teamMemberId } = item;
  const owner = player(store, teamMemberId);
  return { id, name, description, required, teamMemberId, memberName: owner.name, memberProfileImage: owner.picture };
}

/** What the member brings to events that ask for it. */
const toBring = (store: Store, event: Event, teamMemberId: number) =>
  event.equipment && teamMemberId ? store.where('equipments', { teamMemberId }).map(({ name }) => ({ name })) : [];

export function attendancePaths({ route }: Router) {
  const eventOf = ({ store, teamId, params }: EventCall) => found(store.find('events', { teamId, id: params.eventId }));
  const record = ({ store }: Asking, event: Event, member: Member | undefined, userId: number): Attendance => {
    const answer = member && answerOf(store, event.id, member.id);
    return {
      id: answer?.id ?? 0,
      eventId: event.id,
      userId,
      teamMemberId: nullId(member?.id),
      going: answer?.going ?? false,
      createdAt: answer?.createdAt ?? '',
      requiredEquipments: toBring(store, event, member?.id ?? 0),
    };
  };

  route('GET', `${E}/attendance`, (call) => record(call, eventOf(call), memberOf(call, call.user.id), call.user.id));
  route('GET', `${E}/myFamilyAttendances`, (call) => {
    const { store, user } = call;
    const event = eventOf(call);
    const me = memberOf(call, user.id);
    return [...(me ? [me] : []), ...family(call, user.id)].map((member): FamilyAttendance => {
      const answer = answerOf(store, event.id, member.id);
      return {
        id: answer?.id ?? 0,
        eventId: event.id,
        userId: member.userId,
        teamMemberId: member.id,
        userName: nameOf(store, member),
        userProfileImage: nullText(pictureOf(store, member)),
        going: nullFlag(answer?.going),
        createdAt: answer?.createdAt ?? '',
        requiredEquipments: toBring(store, event, member.id),
      };
    });
  });

  /** One answers for oneself and one's family; the stored answer again takes it back. */
  const answer = (call: EventCall) => {
    const { store, teamId, user } = call;
    const event = eventOf(call);
    const { teamMemberId, going } = fields({ teamMemberId: number, going: flag }, call.body);
    const me = memberOf(call, user.id);
    const member = [me, ...family(call, user.id)].find((one) => one?.id === (teamMemberId || me?.id)) ?? refuse(403);
    const old = answerOf(store, event.id, member.id);
    if (!old)
      store.add('attendances', { teamId, eventId: event.id, teamMemberId: member.id, userId: member.userId, going });
    else if (old.going === going) store.remove('attendances', { id: old.id });
    else store.change('attendances', old, { going });
    return record(call, event, member, member.userId);
  };
  route('POST', `${E}/attendances`, answer);
  route('PUT', `${E}/attendances/:id`, answer);

  for (const name of ['attendees', 'absentees', 'nonrespondents'] as const)
    route('GET', `${E}/${name}ByTypes`, (call) =>
      byType(respondents(call, eventOf(call))[name], (member) => respondent(call.store, member)),
    );
  for (const name of ['ready', 'notReady', 'unconfirmed'] as const)
    route('GET', `${E}/${name}`, (call) =>
      readiness(call, eventOf(call))[name].map((item) => equipmentRecord(item, call)),
    );
  route('POST', `${E}/reminders`, (call) => {
    const event = eventOf(call);
    const to = respondents(call, event)
      .nonrespondents.map(({ userId }) => userId)
      .filter(Boolean);
    tell({ ...call, to }, 'answerEvent', event.title, 'event', event.id);
    return { message: say(call.language, 'reminded', to.length) };
  });
}
