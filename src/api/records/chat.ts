/** The URL of a file sent to a chat room. */
export interface UploadedFile {
  url: string;
}

// Request bodies

/** A push message to members of a chat room. */
export interface ChatNotice {
  userIds: number[];
  title: string;
  message: string;
  destinationObject: 'chats';
  /** The room's id. */
  destinationId: string;
}

// The realtime database. Times are the server's, in milliseconds since 1970.

/** A user, as a member of a room or the sender of a message. */
export interface ChatMember {
  _id: number;
  name: string;
  /** The profile image's path; empty without one. */
  avatar: string;
  isTyping?: boolean;
}

/** At `users/{userId}`. */
export interface ChatUser extends ChatMember {
  /** Counts messages and new rooms since the user last saw the room list. */
  badge?: number;
  rooms?: Record<string, ChatRoom>;
}

/** A user's entry of a room, at `users/{userId}/rooms/{roomId}`. */
export interface ChatRoom {
  _id: string;
  name: string;
  createdAt?: number;
  /** The time of the last message. */
  updatedAt?: number;
  /** The room has messages that the user hasn't seen. */
  badge?: boolean;
  lastMessage?: string;
}

/** At `messages/{roomId}/{_id}`. The ids sort by the time at which they were made. */
export interface ChatMessage {
  _id: string;
  createdAt: number;
  text?: string;
  /** A message with an image also has it as its `file`. */
  image?: string;
  file?: { name: string; type: string; url: string };
  /** Stored with the reading's other numbers, such as its accuracy. */
  location?: { latitude: number; longitude: number };
  /** Absent in system messages. */
  user?: ChatMember;
  /** Another member's device has shown it. */
  received?: boolean;
  system?: boolean;
}
