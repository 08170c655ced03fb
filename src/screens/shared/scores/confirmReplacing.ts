import { confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { namePeriod } from '@/sports/periods';
import { readOut } from './PeriodBoard';

/** Runs `save`. If that replaces what somebody else has saved of the score form's periods meanwhile, it asks first. */
export function confirmReplacing({ actions }: ScreenContext, periodName: string, save: () => unknown) {
  const periods = actions.findRivalPeriods();
  if (!periods.length) return save();
  const points = periods.map(({ period, pair }) => `• ${readOut(namePeriod(period, periodName), pair)}`);
  function replace() {
    actions.confirmRivalPeriods();
    return save();
  }
  return confirm([t('label.savedMeanwhile'), ...points].join('\n'), replace, { danger: true });
}
