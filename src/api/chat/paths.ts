/**
 * Builds the database paths for users, rooms and messages; ids go in as they are, so they must
 * already be valid keys.
 */
export const entryPath = (userId: number, roomId: string) => `users/${userId}/rooms/${roomId}`;
export const counterPath = (userId: number) => `users/${userId}/badge`;
export const membersPath = (roomId: string) => `rooms/${roomId}/members`;
export const memberPath = (roomId: string, userId: number) => `${membersPath(roomId)}/${userId}`;
export const messagesPath = (roomId: string) => `messages/${roomId}`;
