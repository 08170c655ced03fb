// A score has the publish level of its game.
export const screens = {
  EventPublishStatusModal: () => import('./levels').then((m) => m.EventLevel),
  EditEventPublishStatusModal: () => import('./levels').then((m) => m.EditEventLevel),
  EditEventPublishStatusSimpleModal: () => import('./levels').then((m) => m.ChooseEventLevel),
  ScorePublishStatusModal: () => import('./levels').then((m) => m.ScoreLevel),
  EditScorePublishStatusModal: () => import('./levels').then((m) => m.EditScoreLevel),
  EventSharingOptionSpec: () => import('./SharingOptions').then((m) => m.EventSharingOptions),
  ScoreSharingOptionSpec: () => import('./SharingOptions').then((m) => m.ScoreSharingOptions),
};
