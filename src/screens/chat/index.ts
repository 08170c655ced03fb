/**
 * Loads the code of each chat screen only when its function is called, and resolves to the
 * component itself rather than to its module.
 */
export const screens = {
  ChatRooms: () => import('./ChatRooms').then((m) => m.ChatRooms),
  ChatMessages: () => import('./ChatMessages').then((m) => m.ChatMessages),
  ChatMembers: () => import('./ChatMembers').then((m) => m.ChatMembers),
  AddChatRoom: () => import('./AddChatRoom').then((m) => m.AddChatRoom),
  EditChatRoom: () => import('./EditChatRoom').then((m) => m.EditChatRoom),
  SelectChatMembers: () => import('./SelectChatMembers').then((m) => m.SelectChatMembers),
};
