/**
 * Maps each screen name to a function that imports the screen's module when called.
 */
export const screens = {
  Notifications: () => import('./Notifications').then((m) => m.Notifications),
  Todos: () => import('./Todos').then((m) => m.Todos),
  TeamNotifications: () => import('./TeamNotifications').then((m) => m.TeamNotifications),
  SetNotification: () => import('./SetNotification').then((m) => m.SetNotification),
};
