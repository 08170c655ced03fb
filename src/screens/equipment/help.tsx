import { SpecView } from '@/components/text/SpecView';
import { t } from '@/i18n/t';

/** The help page about equipment. */
export const EquipmentSpec = () => (
  <SpecView items={[t('equipmentSpec1'), t('equipmentSpec2'), t('equipmentSpec3'), t('equipmentSpec4')]} />
);

/** The help page about required equipment. */
export const RequiredEquipmentSpec = () => (
  <SpecView items={[t('requiredEquipmentSpec1'), t('requiredEquipmentSpec2')]} />
);
