// Levels of play, and what a member wants to be told of.
import { fields, number } from '../kit/kinds.ts';
import { found } from '../kit/refusal.ts';
import type { Asking, Router } from '../kit/router.ts';
import type { Row } from '../tables.ts';
import type { Language } from '../texts.ts';
import { memberOf } from './people.ts';

/** The first means that none is chosen. */
const levels: Record<Language, string[]> = {
  en: ['None', 'Beginner', 'Recreational', 'Intermediate', 'Advanced', 'Competitive'],
  ja: ['未設定', '初心者', 'エンジョイ', '中級', '上級', '競技志向'],
  es: ['Ninguno', 'Principiante', 'Recreativo', 'Intermedio', 'Avanzado', 'Competitivo'],
};
export const levelName = (id: number, language: Language) => levels[language][id - 1] ?? '';

interface Change {
  id?: string | null;
  input: { notificationType: string; value: string };
}
const setting = ({ id, teamMemberId, notificationType, value }: Row<'settings'>) => ({
  id,
  teamMemberId,
  notificationType,
  value: /^\d+$/.test(value)
    ? { __typename: 'NotificationInt', value: Number(value) }
    : { __typename: 'NotificationBoolean', value: value === 'true' },
});

export const settingFields = {
  getTeamLevels: (_: object, { language }: Asking) => levels[language].map((name, i) => ({ id: i + 1, name })),
  getTeamMemberNotificationSetting: (_: object, asking: Asking) =>
    asking.store.where('settings', { teamMemberId: me(asking).id }).map(setting),
  updateTeamMemberNotificationSetting: ({ id, input }: Change, asking: Asking) => {
    const { store } = asking;
    const teamMemberId = me(asking).id;
    const old =
      store.find('settings', { teamMemberId, id: Number(id) }) ??
      store.find('settings', { teamMemberId, notificationType: input.notificationType });
    return setting(old ? store.change('settings', old, input) : store.add('settings', { ...input, teamMemberId }));
  },
  updatePushNotification: ({ on, deviceToken }: { on: boolean; deviceToken?: string | null }, asking: Asking) => {
    if (deviceToken) asking.store.add('devices', { userId: asking.user.id, deviceToken });
    return asking.store.change('members', me(asking), { pushNotification: on });
  },
};
const me = (asking: Asking) => found(memberOf(asking, asking.user.id));

/** How long before an event its reminders go out; the list is always sent whole. */
export function reminderPaths({ route }: Router) {
  const path = 'teams/:teamId/reminderSettings';
  const type = (given: unknown) => (given === 'equipment' ? 'equipment' : 'event');
  const show = ({ store, teamId }: Asking, of: 'event' | 'equipment') =>
    store.where('reminders', { type: of, teamId }).map(({ interval }) => ({ interval }));
  route('GET', path, (call) => show(call, type(call.query.get('type'))));
  route('PUT', path, (call) => {
    const { store, teamId, body } = call;
    const sent = body as { type?: unknown; reminderSettings?: unknown[] };
    const of = type(sent.type);
    store.remove('reminders', { type: of, teamId });
    for (const reminder of sent.reminderSettings ?? [])
      store.add('reminders', { ...fields({ interval: number }, reminder), teamId, type: of });
    return show(call, of);
  });
}
