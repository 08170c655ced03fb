// A score has the publish level of its game.
export const screens = {
  // Each entry is a function, so import() runs when the entry is called and not when this table
  // loads. Entries that name the same module share it: import() evaluates a module once and then
  // reuses it.
  EventPublishStatusModal: () => import('./publishStatusModals').then((m) => m.EventPublishStatusModal),
  EditEventPublishStatusModal: () => import('./publishStatusModals').then((m) => m.EditEventPublishStatusModal),
  EditEventPublishStatusSimpleModal: () =>
    import('./publishStatusModals').then((m) => m.EditEventPublishStatusSimpleModal),
  ScorePublishStatusModal: () => import('./publishStatusModals').then((m) => m.ScorePublishStatusModal),
  EditScorePublishStatusModal: () => import('./publishStatusModals').then((m) => m.EditScorePublishStatusModal),
  EventSharingOptionSpec: () => import('./SharingOptionSpec').then((m) => m.EventSharingOptionSpec),
  ScoreSharingOptionSpec: () => import('./SharingOptionSpec').then((m) => m.ScoreSharingOptionSpec),
};
