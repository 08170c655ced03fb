import type { FilePart } from './common';

/** The URL of a file sent to a chat room. */
export interface UploadedFile {
  url: string;
}

// Request bodies

export interface ChatFileForm {
  files: FilePart;
}

/** A push message to members of a chat room. */
export interface ChatNotice {
  userIds: number[];
  title: string;
  message: string;
  destinationObject: 'chats';
  /** The room's id. */
  destinationId: string;
}
