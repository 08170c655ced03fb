/*
 * Shows one item of equipment and offers to edit or delete it from the top bar's menu. The record
 * comes from the store's single equipment slice, which may hold another item, so the page compares
 * ids before it counts as ready. Editing copies the record into the form data and opens a modal;
 * deleting asks first, then leaves the page.
 */
import { Text } from 'react-native';
import { confirm } from '@/components/ask';
import { ErrorView } from '@/components/ErrorView';
import { Form, Section } from '@/components/Form';
import { ItemRow } from '@/components/ItemRow';
import { openMenu } from '@/components/menus/menu';
import { Row, ValueRow } from '@/components/Row';
import { t } from '@/i18n/t';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useOwnRecord } from '@/screens/kit/useOwnRecord';
import { useStore } from '@/store/kit/use';
import { styles } from '@/theme/theme';
import { Owner } from './EquipmentList';
import { eventAround } from './eventAround';

/** The page of one item of equipment. */
export const Equipment: Screen<{ equipmentId: number }> = (props) => {
  const { actions, getState, navigator, route } = props;
  const id = route.equipmentId;
  const s = useStyles();
  const load = () => actions.fetchEquipment(id);
  const isOwn = useOwnRecord('equipment', id, { load });
  const { loading, updating, error, data: equipment } = useStore((state) => state.equipment);
  const { name, memberName, required, description } = equipment;
  const edit = () => {
    // The form edits a copy, which has to be in place before the modal opens. Reading through
    // getState takes the record as it is at the tap, not as it was at the last render.
    actions.setEquipmentFormData(getState().equipment.data);
    void navigator.showModal('editEquipment', { equipmentId: id });
  };
  const remove = () => {
    // Passes on the id of the event whose pages are open below, or undefined if there are none.
    // The page closes without waiting for the deletion to finish.
    actions.deleteEquipment({ id, name }, eventAround(props));
    void navigator.pop();
  };
  // If the route asks for item 9 while the slice still holds item 7, the ids differ and the page
  // stays busy.
  const isReady = isOwn && equipment.id === id && !loading && !updating;
  useTopBar({
    // Until the page is ready a press opens nothing, since edit and delete both work on the loaded
    // record.
    onPressMenu: () =>
      isReady &&
      openMenu([
        { label: 'edit', icon: 'edit', action: edit },
        {
          label: 'delete',
          icon: 'delete',
          danger: true,
          action: () => confirm(t('deleteEquipmentConfirmation'), remove, { danger: true }),
        },
      ]),
  });
  // An error takes over the page only when there is no record to show. With a record in the slice,
  // the page stays as it is.
  if (isOwn && error && !equipment.id) return <ErrorView error={error} buttonText="retry" handleOnPress={load} />;
  return (
    <Form busy={!isReady}>
      <Section>
        <ItemRow title={name} />
      </Section>
      <Section>
        <ItemRow title={t('owner')} detail={memberName}>
          <Owner of={equipment} />
        </ItemRow>
        <ValueRow label="eventEquipmentRequired" value={t(required ? 'equipmentRequiredYes' : 'equipmentRequiredNo')} />
      </Section>
      {description ? (
        <Section>
          <Row height={80}>
            <Text style={s.text}>{description}</Text>
          </Row>
        </Section>
      ) : null}
    </Form>
  );
};

const useStyles = styles((colors) => ({
  text: { flex: 1, fontSize: 16, lineHeight: 23, color: colors.primaryText },
}));
