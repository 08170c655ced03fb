import { createElement } from 'react';
import type { RequiredEquipment } from '@/api/records';
import { alert } from '@/components/dialogs/dialogs';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import { Equipment } from '@/img/scenes/events';

/** After an answer, reminds the user to bring their equipment, or to hand it to somebody who is going. */
export function remindOfEquipment([first, ...further]: RequiredEquipment[], isNowGoing: boolean) {
  if (!first) return;
  const equipmentName = first.name + (further.length ? ` +${further.length}` : '');
  if (isNowGoing) showSnackbar(t('equipmentsReadyToast', { equipmentName }));
  else
    alert(
      t('equipmentNotReadyModalContent', { equipmentName }),
      t('equipmentNotReadyModalTitle'),
      undefined,
      createElement(Equipment),
    );
}
