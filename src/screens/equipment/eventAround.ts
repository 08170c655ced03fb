import type { Walker } from '@/screens/kit/screen';

/** The event whose page is open below the equipment screens, if any. Changing equipment may change its readiness. */
export function eventAround({ getState }: Pick<Walker, 'getState'>) {
  const { event, route } = getState();
  const isAmid = route.names.some((name) => name === 'event' || name === 'equipmentAttendanceStatus');
  return isAmid ? event.data.id : undefined;
}
