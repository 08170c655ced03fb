// One chunk for all of them: what several chunks share would be loaded with the first screen.
const load = () => import('./screens');

export const screens = {
  ChatRooms: () => load().then((m) => m.ChatRooms),
  ChatMessages: () => load().then((m) => m.ChatMessages),
  ChatMembers: () => load().then((m) => m.ChatMembers),
  AddChatRoom: () => load().then((m) => m.AddChatRoom),
  EditChatRoom: () => load().then((m) => m.EditChatRoom),
  SelectChatMembers: () => load().then((m) => m.SelectChatMembers),
};
