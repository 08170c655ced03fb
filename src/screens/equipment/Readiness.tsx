/*
 * Shows the equipment of the event on show in three tabs, by readiness. The tabs come from a table
 * that names the store list, the empty text and the fetch of each. The event is taken from the
 * store and not from the route, so the event slice has to hold the right one.
 */
import { TabPages } from '@/components/TabPages';
import { t } from '@/i18n/t';
import type { Screen, ScreenProps } from '@/screens/kit/screen';
import type { Actions } from '@/store/kit/types';
import { useStore } from '@/store/kit/use';
import { EquipmentList } from './EquipmentList';

/**
 * The list names double as keys into the store, which is why their literal types are kept.
 */
const tabs = [
  {
    title: 'readyEquipment',
    list: 'readyEquipments',
    empty: 'emptyEventReadyEquipmentsContent',
    load: (actions: Actions, eventId: number) => actions.fetchReadyEquipments(eventId),
  },
  {
    title: 'notReadyEquipment',
    list: 'notReadyEquipments',
    empty: 'emptyEventNotReadyEquipmentsContent',
    load: (actions: Actions, eventId: number) => actions.fetchNotReadyEquipments(eventId),
  },
  {
    title: 'unconfirmedEquipment',
    list: 'unconfirmedEquipments',
    empty: 'emptyEventUnconfirmedEquipmentsContent',
    load: (actions: Actions, eventId: number) => actions.fetchUnconfirmedEquipments(eventId),
  },
] as const;

/** Which of the team's equipment comes to the event on show, as far as those who bring it have answered. */
export const EquipmentAttendanceStatus: Screen = (props) => (
  <TabPages
    first={props.getState().event.pressedEquipmentStatus}
    pages={tabs.map((tab) => ({ title: t(tab.title), content: <Page tab={tab} {...props} /> }))}
  />
);

function Page({ tab, ...props }: ScreenProps & { tab: (typeof tabs)[number] }) {
  const { actions, getState } = props;
  // The page shows what the list holds at mount and starts no fetch itself; load runs when the
  // list asks for a refresh.
  const equipments = useStore((s) => s[tab.list]);
  return (
    <EquipmentList
      of={equipments}
      empty={{ title: tab.empty }}
      onRefresh={() => tab.load(actions, getState().event.data.id)}
      {...props}
    />
  );
}
