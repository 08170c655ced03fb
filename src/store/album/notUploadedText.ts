import { t } from '@/i18n/t';
import type { RootState } from '../kit/types';

const MAX_NAMES = 5;

export const listNames = (names: readonly string[]) =>
  [...names.slice(0, MAX_NAMES), ...(names.length > MAX_NAMES ? ['…'] : [])].join(', ');

/** Names files that are not in the album, and their team unless that is the current one. */
export function notUploadedText({ currentTeam, myTeams }: RootState, names: readonly string[], teamId: number): string {
  const team = teamId === currentTeam.id ? undefined : myTeams.data.find(({ id }) => id === teamId)?.name;
  const values = { number: names.length, names: listNames(names) };
  return team ? t('label.notUploadedTo', { ...values, team }) : t('label.notUploaded', values);
}
