import { t } from '@/i18n/t';
import type { RootState } from '@/store/kit/types';
import type { Member } from '@/store/teams/teamMember';

/** What to say before this member leaves or gives up their role, if the team has no other administrator. */
export function warnOfLastAdministrator({ teamMembers }: RootState, { id, role, userName }: Member) {
  const { loaded, query, data } = teamMembers;
  const others = Object.values(data).flatMap((rows) => rows.filter((member) => member.id !== id));
  const isLast = loaded && !query && role === 'administrator' && others.every((member) => member.role !== role);
  return isLast ? [t('label.lastAdministrator', { userName })] : [];
}
