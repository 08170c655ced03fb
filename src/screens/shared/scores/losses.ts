// What has been entered for a game and would be lost by what the user is about to do, in words.
import { confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';

export type Losses = readonly string[];

/** Asks before `run`, with a `question` in any case, and else only if something would be lost. */
export function confirmLosses(losses: Losses, run: () => unknown, question?: string) {
  const what = [...new Set(losses)].map((loss) => `• ${loss}`).join('\n');
  if (!what && !question) return run();
  return confirm(question ? `${question}\n${what}`.trim() : t('label.willBeLost', { what }), run, { danger: true });
}

const namesIn = (names: readonly string[]) => names.map((name) => name.trim()).join(t('comma'));
export const nameMvps = (names: readonly string[]): Losses => [
  names.length ? `${t('mvp')}: ${namesIn(names)}` : t('mvp'),
];
export const nameStats = (names: readonly string[]): Losses =>
  names.length ? [t('label.statsOf', { names: namesIn(names) })] : [];
