import { createElement } from 'react';
import type { RequiredEquipment } from '@/api/records';
import { alert, snackbar } from '@/components/ask';
import { t } from '@/i18n/t';
import { Equipment } from '@/img/scenes/events';

/** Reminds somebody who has just answered of what they bring: to take it along, or to give it to somebody who comes. */
export function remindOfEquipment([first, ...further]: RequiredEquipment[], isNowGoing: boolean) {
  if (!first) return;
  const equipmentName = first.name + (further.length ? ` +${further.length}` : '');
  if (isNowGoing) snackbar(t('equipmentsReadyToast', { equipmentName }));
  else
    alert(
      t('equipmentNotReadyModalContent', { equipmentName }),
      t('equipmentNotReadyModalTitle'),
      undefined,
      createElement(Equipment),
    );
}
