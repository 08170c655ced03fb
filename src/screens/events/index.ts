import type { ScreenRows } from '../kit/screen';

export const screens: ScreenRows = {
  Events: () => import('./view/Events').then((m) => m.Events),
  Event: () => import('./view/Event').then((m) => m.Event),
  AttendanceStatus: () => import('./people/AttendanceStatus').then((m) => m.AttendanceStatus),
  Nonrespondents: () => import('./people/AttendanceStatus').then((m) => m.Nonrespondents),
  EventLikes: () => import('./people/EventLikes').then((m) => m.EventLikes),
  EventComments: () => import('./people/EventComments').then((m) => m.EventComments),
};
