/*
 * Lets the user add or edit an item of equipment through one form bound to equipment.formData. The
 * two screens differ in how the form data is filled and in which action sends it. The owner is
 * picked on a pushed screen, which writes the member's id and name into the same form data, so
 * nothing has to be handed back.
 */
import { Button } from '@/components/buttons/Button';
import { SwitchRow, TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { SelectRow } from '@/components/rows/Row';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useKnownRecords } from '@/screens/shared/useKnownRecords';
import { useStore } from '@/store/kit/hooks';
import type { Outcome } from '@/store/kit/outcome';

export const AddEquipment: Screen = (props) => {
  const { createEquipment, fetchEquipments } = props.actions;
  useKnownRecords('equipments', fetchEquipments);
  return <EquipmentForm onSave={createEquipment} {...props} />;
};
// Add and edit share the form data, so it is emptied first; otherwise a new item would start with
// the values of the last one.
AddEquipment.prepare = ({ actions }) => actions.clearEquipmentFormData();
export const EditEquipment: Screen<{ equipmentId: number }> = (props) => {
  const { actions, route } = props;
  const id = route.equipmentId;
  // The id is all the route carries, so the hook is given both a way to fill the form by that id
  // and a way to fetch the record.
  useRecordForm('equipment', id, {
    fill: () => actions.setEquipmentFormData(id),
    load: () => actions.fetchEquipment(id),
  });
  return <EquipmentForm onSave={() => actions.updateEquipment(id)} {...props} />;
};

function EquipmentForm({ onSave, navigator }: ScreenProps & { onSave: () => Promise<Outcome<unknown>> }) {
  // An id of 0 means no owner, and the row then gets an empty value whatever name is stored.
  const { teamMemberId, memberName } = useStore((s) => s.equipment.formData);
  // The form does not stay open for the server's answer, so a refused save is sent again from
  // outside it.
  const { save } = useSave({ keys: ['equipment.formData'], send: onSave, closes: 'atOnce' });
  useTopBar({ right: [{ text: 'saveNavButton' }], onPressAction: save });
  return (
    <Form>
      <Section>
        <TextRow model="equipment.formData.name" placeholder="equipmentName" />
        <SelectRow
          label="owner"
          value={teamMemberId ? memberName : ''}
          onPress={() => navigator.push('selectTeamMembers')}
        />
        <TextRow tall model="equipment.formData.description" placeholder="description" />
      </Section>
      <Section>
        <SwitchRow model="equipment.formData.required" label="eventEquipmentRequired" />
      </Section>
      <Button
        type="flat"
        text="requiredEquipmentExplainButton"
        onPress={() => navigator.showModal('requiredEquipmentSpec')}
      />
    </Form>
  );
}
