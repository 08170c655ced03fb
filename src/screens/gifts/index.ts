/**
 * Maps each screen's name to a function that imports its module when called, so a screen's code is
 * loaded only on demand. The import resolves to the whole module, from which the export of the
 * same name is taken.
 */
export const screens = {
  GiftMessages: () => import('./GiftMessages').then((m) => m.GiftMessages),
  GiftMessageDetail: () => import('./GiftMessageDetail').then((m) => m.GiftMessageDetail),
  GiftComments: () => import('./GiftComments').then((m) => m.GiftComments),
  GiftReactions: () => import('./GiftReactions').then((m) => m.GiftReactions),
  GiftItemDetail: () => import('./GiftItemDetail').then((m) => m.GiftItemDetail),
  GiftStatusDetail: () => import('./GiftStatusDetail').then((m) => m.GiftStatusDetail),
  GiftResponse: () => import('./GiftResponse').then((m) => m.GiftResponse),
  GiftShippingAddressInput: () => import('./GiftShippingAddressInput').then((m) => m.GiftShippingAddressInput),
  GiftShippingAddressDetail: () => import('./GiftShippingAddressDetail').then((m) => m.GiftShippingAddressDetail),
};
