// A score has the publish level of its game.
export const screens = {
  EventPublishStatusModal: () => import('./publishStatusModals').then((m) => m.EventPublishStatusModal),
  EditEventPublishStatusModal: () => import('./publishStatusModals').then((m) => m.EditEventPublishStatusModal),
  EditEventPublishStatusSimpleModal: () =>
    import('./publishStatusModals').then((m) => m.EditEventPublishStatusSimpleModal),
  ScorePublishStatusModal: () => import('./publishStatusModals').then((m) => m.ScorePublishStatusModal),
  EditScorePublishStatusModal: () => import('./publishStatusModals').then((m) => m.EditScorePublishStatusModal),
  EventSharingOptionSpec: () => import('./SharingOptions').then((m) => m.EventSharingOptions),
  ScoreSharingOptionSpec: () => import('./SharingOptions').then((m) => m.ScoreSharingOptions),
};
