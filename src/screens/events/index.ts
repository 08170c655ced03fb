import type { ScreenRows } from '../kit/screen';

export const screens: ScreenRows = {
  Events: () => import('./view/Events').then((m) => m.Events),
  Event: () => import('./view/Event').then((m) => m.Event),
  AttendanceStatus: () => import('./people/AttendanceStatus').then((m) => m.AttendanceStatus),
  Nonrespondents: () => import('./people/AttendanceStatus').then((m) => m.Nonrespondents),
  EventLikes: () => import('./people/EventLikes').then((m) => m.EventLikes),
  EventComments: () => import('./people/EventComments').then((m) => m.EventComments),
  AddEventWrapper: () => import('./form/AddEvent').then((m) => m.AddEvent),
  EditEventWrapper: () => import('./form/EditEvent').then((m) => m.EditEvent),
  RepetitionSettingsIntervalView: () => import('./form/Repetition').then((m) => m.Repetition),
  RepetitionSettingsCustomIntervalView: () => import('./form/CustomRepetition').then((m) => m.CustomRepetition),
  RepetitionSettingsDayOfWeekView: () => import('./form/CustomRepetition').then((m) => m.RepetitionDays),
  SelectEventModal: () => import('./form/SelectEvent').then((m) => m.SelectEvent),
  SelectEventInForm: () => import('./form/SelectEvent').then((m) => m.SelectEventInForm),
};
