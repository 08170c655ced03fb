export { AddChatRoom } from './AddChatRoom';
export { ChatMembers } from './ChatMembers';
export { ChatMessages } from './ChatMessages';
export { ChatRooms } from './ChatRooms';
export { EditChatRoom } from './EditChatRoom';
export { SelectChatMembers } from './SelectChatMembers';
