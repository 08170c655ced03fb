/*
 * Maps the names of the post screens to functions that load them. Each `import()` runs when its
 * function is called, so a screen's module can stay unloaded until it's needed.
 */
import type { ScreenRows } from '../kit/screen';

/**
 * `then` picks the named export, so a loader resolves to the component rather than to its module.
 * A new screen needs a literal path, which lets a bundler find the module, and the exact name of
 * its export, as there are no default exports to fall back on.
 */
export const screens: ScreenRows = {
  Posts: () => import('./view/Posts').then((m) => m.Posts),
  Post: () => import('./view/Post').then((m) => m.Post),
  PostComments: () => import('./people/PostComments').then((m) => m.PostComments),
  EditComment: () => import('./people/EditComment').then((m) => m.EditComment),
  PostReactions: () => import('./people/PostReactions').then((m) => m.PostReactions),
  Respondents: () => import('./people/Respondents').then((m) => m.Respondents),
  Nonvoters: () => import('./people/Nonvoters').then((m) => m.Nonvoters),
  PostModal: () => import('./forms/PostModal').then((m) => m.PostModal),
  AddPost: () => import('./forms/AddPost').then((m) => m.AddPost),
  EditPost: () => import('./forms/EditPost').then((m) => m.EditPost),
  AddAttendance: () => import('./forms/AddAttendance').then((m) => m.AddAttendance),
  EditAttendance: () => import('./forms/EditAttendance').then((m) => m.EditAttendance),
  SelectPostEvents: () => import('./forms/SelectPostEvents').then((m) => m.SelectPostEvents),
  AddPoll: () => import('./forms/AddPoll').then((m) => m.AddPoll),
  EditPoll: () => import('./forms/EditPoll').then((m) => m.EditPoll),
  EditChoice: () => import('./forms/EditChoice').then((m) => m.EditChoice),
  SelectSchedule: () => import('./forms/SelectSchedule').then((m) => m.SelectSchedule),
  SelectEventDate: () => import('./forms/SelectEventDate').then((m) => m.SelectEventDate),
};
