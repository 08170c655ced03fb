/**
 * Maps each screen name to a loader that imports its module on first use and picks out the
 * component; `AboutApp`, `Terms` and `Privacy` share one module.
 */
export const screens = {
  Articles: () => import('./Articles').then((m) => m.Articles),
  AboutApp: () => import('./AboutApp').then((m) => m.AboutApp),
  Terms: () => import('./AboutApp').then((m) => m.Terms),
  Privacy: () => import('./AboutApp').then((m) => m.Privacy),
  Tickets: () => import('./Tickets').then((m) => m.Tickets),
  TicketDetail: () => import('./TicketDetail').then((m) => m.TicketDetail),
  InquiryForm: () => import('./InquiryForm').then((m) => m.InquiryForm),
  InquiryFormModalSheet: () => import('./InquiryFormModalSheet').then((m) => m.InquiryFormModalSheet),
};
