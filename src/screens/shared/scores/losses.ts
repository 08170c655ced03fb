// What has been entered for a game and would be lost by what the user is about to do, in words.
import { confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';

export type Losses = readonly string[];

/** Asks before `run` only if something would be lost. */
export function confirmLosses(losses: Losses, run: () => unknown) {
  const what = [...new Set(losses)].map((loss) => `• ${loss}`).join('\n');
  return what ? confirm(t('label.willBeLost', { what }), run, { danger: true }) : run();
}

const namesIn = (names: readonly string[]) => names.map((name) => name.trim()).join(t('comma'));
export const nameMvps = (names: readonly string[]): Losses => [
  names.length ? `${t('mvp')}: ${namesIn(names)}` : t('mvp'),
];
export const nameStats = (names: readonly string[]): Losses =>
  names.length ? [t('label.statsOf', { names: namesIn(names) })] : [];
