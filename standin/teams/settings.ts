// Team skill levels, and notification and reminder settings.
import { number, readFields } from '../kit/fieldTypes.ts';
import { orNotFound } from '../kit/httpError.ts';
import type { RequestContext, Router } from '../kit/router.ts';
import type { Row } from '../tables.ts';
import type { Language } from '../texts.ts';
import { findMember } from './memberQueries.ts';

/** A level's id is its index plus 1; the first means "not set". */
const levels: Record<Language, string[]> = {
  en: ['None', 'Beginner', 'Recreational', 'Intermediate', 'Advanced', 'Competitive'],
  ja: ['未設定', '初心者', 'エンジョイ', '中級', '上級', '競技志向'],
  es: ['Ninguno', 'Principiante', 'Recreativo', 'Intermedio', 'Avanzado', 'Competitivo'],
};
/**
 * Takes back the plus 1: id 4 reads index 3, "Intermediate" in English. An id of 0 or above 6
 * falls outside the list and gives an empty string.
 */
export const getLevelName = (id: number, language: Language) => levels[language][id - 1] ?? '';

interface UpdateSettingArgs {
  id?: string | null;
  input: { notificationType: string; value: string };
}
/**
 * Values are stored as text, so the type is worked out from it: "30" becomes the number 30, "true"
 * becomes true, and any other text, such as "-5", becomes false.
 */
const toSettingRecord = ({ id, teamMemberId, notificationType, value }: Row<'settings'>) => ({
  id,
  teamMemberId,
  notificationType,
  value: /^\d+$/.test(value)
    ? { __typename: 'NotificationInt', value: Number(value) }
    : { __typename: 'NotificationBoolean', value: value === 'true' },
});

export const settingResolvers = {
  getTeamLevels: (_: object, { language }: RequestContext) => levels[language].map((name, i) => ({ id: i + 1, name })),
  getTeamMemberNotificationSetting: (_: object, context: RequestContext) =>
    context.store.where('settings', { teamMemberId: requireOwnMember(context).id }).map(toSettingRecord),
  updateTeamMemberNotificationSetting: ({ id, input }: UpdateSettingArgs, context: RequestContext) => {
    const { store } = context;
    const teamMemberId = requireOwnMember(context).id;
    // The id counts only together with the caller's own member, so an id from somebody else's
    // settings matches nothing. The second lookup, by type, keeps a repeated call without an id
    // from adding a second row.
    const old =
      store.find('settings', { teamMemberId, id: Number(id) }) ??
      store.find('settings', { teamMemberId, notificationType: input.notificationType });
    return toSettingRecord(
      old ? store.update('settings', old, input) : store.add('settings', { ...input, teamMemberId }),
    );
  },
  updatePushNotification: (
    { on, deviceToken }: { on: boolean; deviceToken?: string | null },
    context: RequestContext,
  ) => {
    // The token belongs to the user, the switch below to the member of one team. Without a token
    // only the switch changes.
    if (deviceToken) context.store.add('devices', { userId: context.user.id, deviceToken });
    return context.store.update('members', requireOwnMember(context), { pushNotification: on });
  },
};
/**
 * The resolvers above can use this constant because they run only after the module has loaded.
 */
const requireOwnMember = (context: RequestContext) => orNotFound(findMember(context, context.user.id));

/** How long before an event its reminders are sent. A PUT replaces the whole list. */
export function reminderRoutes({ route }: Router) {
  const path = 'teams/:teamId/reminderSettings';
  // Whatever isn't "equipment" counts as "event", a missing value too, so GET and PUT share one
  // default.
  const parseType = (value: unknown) => (value === 'equipment' ? 'equipment' : 'event');
  const listReminders = ({ store, teamId }: RequestContext, type: 'event' | 'equipment') =>
    store.where('reminders', { type, teamId }).map(({ interval }) => ({ interval }));
  route('GET', path, (call) => listReminders(call, parseType(call.query.get('type'))));
  route('PUT', path, (call) => {
    const { store, teamId, body } = call;
    const input = body as { type?: unknown; reminderSettings?: unknown[] };
    const type = parseType(input.type);
    // Reminders of the other type stay. With an empty or missing list, nothing is added afterwards
    // and this type ends up without reminders.
    store.remove('reminders', { type, teamId });
    for (const reminder of input.reminderSettings ?? [])
      store.add('reminders', { ...readFields({ interval: number }, reminder), teamId, type });
    return listReminders(call, type);
  });
}
