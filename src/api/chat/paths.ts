export const entryPath = (userId: number, roomId: string) => `users/${userId}/rooms/${roomId}`;
export const counterPath = (userId: number) => `users/${userId}/badge`;
export const membersPath = (roomId: string) => `rooms/${roomId}/members`;
export const messagesPath = (roomId: string) => `messages/${roomId}`;

/**
 * The records under a path. A write to one field that crosses the removal of its record leaves that field behind, alone.
 * Such a remnant has no `_id`, and is skipped.
 */
export const listRecords = <T extends { _id: unknown }>(byId: Record<string, T> | null) =>
  Object.values(byId ?? {}).filter((record) => record?._id !== undefined);
