// Attendance at events: answers, respondent lists, reminders, and equipment readiness.
import type { Attendance, EquipmentRecord, FamilyAttendance } from '../../src/api/records/index.ts';
import { flag, number, readFields } from '../kit/fieldTypes.ts';
import { refuse } from '../kit/httpError.ts';
import { nullBool, nullId, nullString } from '../kit/nullable.ts';
import type { RequestContext, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { notify } from '../notifications/notify.ts';
import type { Row } from '../tables.ts';
import {
  findMember,
  getMemberName,
  getMemberPicture,
  getMemberProfile,
  groupByMemberType,
  toMemberListItem,
} from '../teams/memberQueries.ts';
import { getFamilyMembers } from '../teams/members.ts';
import { translate } from '../texts.ts';
import { EVENT_PATH, type EventCall, requireEvent } from './eventRoute.ts';

/**
 * Works out who is coming to an event and which equipment will be there, and lets users answer.
 * Everything rests on the `attendances` table: a row holds a yes or no in `going`, and the absence
 * of a row means no answer yet. The two grouping functions turn this into three lists each, which
 * the routes below serve and the event record counts. Saving an answer adds, changes or removes
 * the row, so the groups are right on the next request without any stored totals. Reminders go out
 * to the group without an answer.
 */
type Event = Row<'events'>;
type Member = Row<'members'>;

/**
 * Undefined means that the member hasn't answered. Callers rely on this to tell a missing answer
 * from a no.
 */
const findAttendance = (store: Store, eventId: number, teamMemberId: number) =>
  store.find('attendances', { teamMemberId, eventId });

/**
 * Sorts the event's members by answer. Guests are left out of all three lists, even if they have
 * answered.
 */
export function groupMembersByAttendance({ store }: Pick<RequestContext, 'store'>, event: Event) {
  const answers = new Map(
    store.where('attendances', { eventId: event.id }).map(({ teamMemberId, going }) => [teamMemberId, going]),
  );
  // `leftAt` and `startsAt` are compared as text, which matches the order in time as long as both
  // are written in the same ISO format and zone.
  const { teamId, startsAt } = event;
  // Who has left the team since the event still counts there.
  const members = store
    .where('members', { teamId })
    .filter(({ role, leftAt }) => role !== 'guest' && (!leftAt || leftAt > startsAt));
  // The map returns undefined for members without a row, so passing undefined picks exactly those
  // who haven't answered.
  const withAnswer = (going: boolean | undefined) => members.filter(({ id }) => answers.get(id) === going);
  return { attendees: withAnswer(true), absentees: withAnswer(false), nonrespondents: withAnswer(undefined) };
}

/** Equipment is ready if its owner is going, and unconfirmed until the owner answers. */
export function groupEquipmentByReadiness({ store }: Pick<RequestContext, 'store'>, event: Event) {
  const items = store.where('equipments', { teamId: event.teamId });
  // An item whose `teamMemberId` belongs to no answering member, such as one without an owner,
  // ends up unconfirmed.
  const withAnswer = (going: boolean | undefined) =>
    items.filter(({ teamMemberId }) => findAttendance(store, event.id, teamMemberId)?.going === going);
  return { ready: withAnswer(true), notReady: withAnswer(false), unconfirmed: withAnswer(undefined) };
}

/**
 * The owner's name and picture are read at each call, so they follow changes to the profile.
 */
export function toEquipmentRecord(item: Row<'equipments'>, { store }: RequestContext): EquipmentRecord {
  const { id, name, description, required, teamMemberId } = item;
  const owner = getMemberProfile(store, teamMemberId);
  return { id, name, description, required, teamMemberId, memberName: owner.name, memberProfileImage: owner.picture };
}

/**
 * Names the items a member owns, whatever their `required` flag, if the event has `equipment`
 * switched on. The test for member 0 matters because ownerless items would otherwise match.
 */
const getRequiredEquipment = (store: Store, event: Event, teamMemberId: number) =>
  event.equipment && teamMemberId ? store.where('equipments', { teamMemberId }).map(({ name }) => ({ name })) : [];

export function attendanceRoutes({ route }: Router) {
  // Also works for users who aren't members and for members without an answer. In both cases `id`
  // is 0, which sets them apart from a stored no, as `going` is false either way.
  const toAttendanceRecord = (
    { store }: RequestContext,
    event: Event,
    member: Member | undefined,
    userId: number,
  ): Attendance => {
    const attendance = member && findAttendance(store, event.id, member.id);
    return {
      id: attendance?.id ?? 0,
      eventId: event.id,
      userId,
      teamMemberId: nullId(member?.id),
      going: attendance?.going ?? false,
      createdAt: attendance?.createdAt ?? '',
      requiredEquipments: getRequiredEquipment(store, event, member?.id ?? 0),
    };
  };

  route('GET', `${EVENT_PATH}/attendance`, (call) =>
    toAttendanceRecord(call, requireEvent(call), findMember(call, call.user.id), call.user.id),
  );
  // Lists the user first, if a member of the team, and then the family. Here `going` passes
  // through `nullBool`, so a missing answer isn't reported as a plain false.
  route('GET', `${EVENT_PATH}/myFamilyAttendances`, (call) => {
    const { store, user } = call;
    const event = requireEvent(call);
    const me = findMember(call, user.id);
    return [...(me ? [me] : []), ...getFamilyMembers(call, user.id)].map((member): FamilyAttendance => {
      const attendance = findAttendance(store, event.id, member.id);
      return {
        id: attendance?.id ?? 0,
        eventId: event.id,
        userId: member.userId,
        teamMemberId: member.id,
        userName: getMemberName(store, member),
        userProfileImage: nullString(getMemberPicture(store, member)),
        going: nullBool(attendance?.going),
        createdAt: attendance?.createdAt ?? '',
        requiredEquipments: getRequiredEquipment(store, event, member.id),
      };
    });
  });

  /** Users answer for themselves or their family members. Sending the stored answer again withdraws it. */
  const saveAttendance = (call: EventCall) => {
    const { store, teamId, user } = call;
    const event = requireEvent(call);
    const { teamMemberId, going } = readFields({ teamMemberId: number, going: flag }, call.body);
    const me = findMember(call, user.id);
    // Without a `teamMemberId` the answer is the user's own. The search covers just the user and
    // the family, so any other member's id is refused with 403, and so is a user who is no member
    // and names nobody.
    const member =
      [me, ...getFamilyMembers(call, user.id)].find((candidate) => candidate?.id === (teamMemberId || me?.id)) ??
      refuse(403);
    // With a stored yes, a second yes removes the row and a no changes it. Without a row, either
    // answer adds one.
    const old = findAttendance(store, event.id, member.id);
    if (!old)
      store.add('attendances', { teamId, eventId: event.id, teamMemberId: member.id, userId: member.userId, going });
    else if (old.going === going) store.remove('attendances', { id: old.id });
    else store.update('attendances', old, { going });
    // Reads the store again after the change, so a withdrawn answer comes back with `id` 0.
    return toAttendanceRecord(call, event, member, member.userId);
  };
  route('POST', `${EVENT_PATH}/attendances`, saveAttendance);
  // The `:id` in the path isn't used: the row is found by event and member, which lets both
  // methods share one function.
  route('PUT', `${EVENT_PATH}/attendances/:id`, saveAttendance);

  // Each name is both part of the path and a key of the grouping's result, so the two have to be
  // renamed together.
  for (const name of ['attendees', 'absentees', 'nonrespondents'] as const)
    route('GET', `${EVENT_PATH}/${name}ByTypes`, (call) =>
      groupByMemberType(groupMembersByAttendance(call, requireEvent(call))[name], (member) =>
        toMemberListItem(call.store, member),
      ),
    );
  for (const name of ['ready', 'notReady', 'unconfirmed'] as const)
    route('GET', `${EVENT_PATH}/${name}`, (call) =>
      groupEquipmentByReadiness(call, requireEvent(call))[name].map((item) => toEquipmentRecord(item, call)),
    );
  route('POST', `${EVENT_PATH}/reminders`, (call) => {
    const event = requireEvent(call);
    // Former members can still be in the group if they left after the event started, and some
    // members have no user account. Neither can be reminded, and the count in the reply leaves
    // them out too.
    const to = groupMembersByAttendance(call, event)
      .nonrespondents.filter(({ userId, leftAt }) => userId && !leftAt)
      .map(({ userId }) => userId);
    notify({ ...call, to }, 'answerEvent', event.title, 'event', event.id);
    return { message: translate(call.language, 'reminded', to.length) };
  });
}
