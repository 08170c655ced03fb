import type { ScreenContext } from '@/navigation/screen';

/** The event whose page is open below the equipment screens, if any. Changing equipment may change its readiness. */
export function openEventId({ getState }: Pick<ScreenContext, 'getState'>) {
  const { event, route } = getState();
  const isAmid = route.names.some((name) => name === 'event' || name === 'equipmentAttendanceStatus');
  return isAmid ? event.data.id : undefined;
}
