import type { Walker } from '@/screens/kit/screen';

/** The event among whose pages somebody looks at equipment: what they change there may change how ready it is. */
export function eventAround({ getState }: Pick<Walker, 'getState'>) {
  const { event, route } = getState();
  const isAmid = route.names.some((name) => name === 'event' || name === 'equipmentAttendanceStatus');
  return isAmid ? event.data.id : undefined;
}
