/*
 * Shows one item of equipment with its owner, whether it is required and its description, and lets
 * the user edit or delete it. The route gives the id, and the record is read from the shared
 * equipment slice. The menu and the form's busy state both hang on the same readiness check, so
 * nothing can be edited or deleted before the right record is there.
 */
import { Text } from 'react-native';
import { confirm } from '@/components/dialogs/dialogs';
import { ErrorView } from '@/components/feedback/ErrorView';
import { Form, Section } from '@/components/layout/Form';
import { openMenu } from '@/components/menus/menu';
import { ItemRow } from '@/components/rows/ItemRow';
import { Row, ValueRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { OwnerAvatar } from './EquipmentList';

/** The page of one item of equipment. */
export const EquipmentDetail: Screen<{ equipmentId: number }> = (props) => {
  const { actions, navigator, route } = props;
  const id = route.equipmentId;
  const s = useStyles();
  const load = () => actions.fetchEquipment(id);
  // The same fetch serves for loading and for refreshing, so changes made elsewhere since the list
  // was loaded reach the page.
  const isOwn = useOwnRecord('equipment', id, { load, refresh: load });
  const { loading, updating, error, data: equipment } = useStore((state) => state.equipment);
  const { name, memberName, required, description } = equipment;
  // The modal gets just the id; the edit screen fills the form data from it.
  const edit = () => navigator.showModal('editEquipment', { equipmentId: id });
  const remove = () => {
    // The deletion is started but not awaited, so the user is back on the page below while it
    // runs.
    actions.deleteEquipment({ id, name });
    void navigator.pop();
  };
  // The slice can still hold the item opened before: with 9 in the route and 7 in the slice this
  // is false.
  const isReady = isOwn && equipment.id === id && !loading && !updating;
  useTopBar({
    right: isReady ? undefined : [],
    // An empty right side hides the menu button until the record is ready, so the menu needs no
    // check of its own.
    onPressMenu: () =>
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
  // The full-page error, with its retry, is for when no record was loaded. A failure with a record
  // at hand leaves the page standing.
  if (isOwn && error && !equipment.id) return <ErrorView error={error} buttonText="retry" handleOnPress={load} />;
  return (
    <Form busy={!isReady}>
      <Section>
        <ItemRow title={name} />
      </Section>
      <Section>
        <ValueRow label="owner" value={memberName}>
          <OwnerAvatar of={equipment} />
        </ValueRow>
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
