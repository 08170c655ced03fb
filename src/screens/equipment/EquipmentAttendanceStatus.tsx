/*
 * Shows an event's equipment in three tabs: ready, not ready and unconfirmed. A table gives each
 * tab its store list, its empty text and its fetch, and one Page component serves them all. The
 * page loads its list for the event in the route, shows a spinner until that list belongs to the
 * event, and then hands it to EquipmentList.
 */
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useLoadedRecord } from '@/navigation/useOwnRecord';
import { useStore } from '@/store/kit/hooks';
import type { Actions } from '@/store/kit/types';
import { EquipmentList } from './EquipmentList';

/**
 * The actions are parameters of load because this table is built with the module, before a screen
 * has any to give. The const assertion keeps the list names literal, so that they can index the
 * store.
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

/** Which equipment is ready for an event, going by its owners' attendance answers. */
export const EquipmentAttendanceStatus: Screen<{ eventId: number }> = (props) => (
  <TabPages
    first={props.getState().event.pressedEquipmentStatus}
    pages={tabs.map((tab) => ({ title: t(tab.title), content: <Page tab={tab} {...props} /> }))}
  />
);

function Page({ tab, ...props }: ScreenProps<{ eventId: number }> & { tab: (typeof tabs)[number] }) {
  const { eventId } = props.route;
  const load = () => tab.load(props.actions, eventId);
  // The lists are shared by all events, so one left by another event must not pass for this one's.
  const isOwn = useLoadedRecord(tab.list, eventId, load);
  const equipments = useStore((s) => s[tab.list]);
  if (!isOwn) return <LoadingSpinner />;
  return <EquipmentList of={equipments} empty={{ title: tab.empty }} onRefresh={load} {...props} />;
}
