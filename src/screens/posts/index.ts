import type { ScreenRows } from '../kit/screen';

export const screens: ScreenRows = {
  PostComments: () => import('./people/PostComments').then((m) => m.PostComments),
  EditComment: () => import('./people/EditComment').then((m) => m.EditComment),
};
