import { SpecView } from '@/components/SpecView';
import { t } from '@/i18n/t';

/** What equipment is for, for those who make an event. */
export const EquipmentSpec = () => (
  <SpecView items={[t('equipmentSpec1'), t('equipmentSpec2'), t('equipmentSpec3'), t('equipmentSpec4')]} />
);

/** What it means that equipment is required. */
export const RequiredEquipmentSpec = () => (
  <SpecView items={[t('requiredEquipmentSpec1'), t('requiredEquipmentSpec2')]} />
);
