/**
 * Maps the names of the event screens to functions that import their module when called and
 * resolve to the one component needed, so a screen's code isn't requested until somebody asks for
 * it. Some names share a module, such as `AttendanceStatus` and `Nonrespondents`; it is evaluated
 * once, and each entry picks its own export. The exports must keep these names.
 */
export const screens = {
  Events: () => import('./view/Events').then((m) => m.Events),
  Event: () => import('./view/Event').then((m) => m.Event),
  AttendanceStatus: () => import('./people/AttendanceStatus').then((m) => m.AttendanceStatus),
  Nonrespondents: () => import('./people/AttendanceStatus').then((m) => m.Nonrespondents),
  EventLikes: () => import('./people/EventLikes').then((m) => m.EventLikes),
  EventComments: () => import('./people/EventComments').then((m) => m.EventComments),
  AddEventWrapper: () => import('./form/AddEventWrapper').then((m) => m.AddEventWrapper),
  EditEventWrapper: () => import('./form/EditEventWrapper').then((m) => m.EditEventWrapper),
  RepetitionSettingsIntervalView: () =>
    import('./form/RepetitionSettingsIntervalView').then((m) => m.RepetitionSettingsIntervalView),
  RepetitionSettingsCustomIntervalView: () =>
    import('./form/RepetitionSettingsCustomIntervalView').then((m) => m.RepetitionSettingsCustomIntervalView),
  RepetitionSettingsDayOfWeekView: () =>
    import('./form/RepetitionSettingsCustomIntervalView').then((m) => m.RepetitionSettingsDayOfWeekView),
  SelectEventModal: () => import('./form/SelectEventModal').then((m) => m.SelectEventModal),
  SelectEventInForm: () => import('./form/SelectEventModal').then((m) => m.SelectEventInForm),
};
