/**
 * Maps screen names to loaders that import their modules when they are called.
 */
export const screens = {
  AgendaScreen: () => import('./AgendaScreen').then((m) => m.AgendaScreen),
  Schedule: () => import('./Schedule').then((m) => m.Schedule),
  PeriodCalendarModal: () => import('./PeriodCalendarModal').then((m) => m.PeriodCalendarModal),
};
