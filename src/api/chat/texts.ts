import { t } from '@/i18n/t';
import type { ChatMessage } from '../records';

const MAX_NAMES = 4;
/** The database's rules refuse a longer message. */
export const MAX_MESSAGE_LENGTH = 10_000;

export const getFirstName = (name = '') => name.trim().split(/\s+/)[0]!;

/** "Ann, Bob, Cy, Dee, +2" */
export function abbreviateNames(members: readonly { name: string }[]) {
  const names = members.slice(0, MAX_NAMES).map(({ name }) => getFirstName(name));
  return (members.length > MAX_NAMES ? [...names, `+${members.length - MAX_NAMES}`] : names).join(', ');
}

/** The preview of a message in the room list and in push messages. */
export function getMessageText({ text, image, file, location, user: sender }: ChatMessage) {
  const user = getFirstName(sender?.name);
  if (text) return `${user}: ${text}`;
  if (image || file) return t('sentAttachment', { user });
  return location ? t('sentLocation', { user }) : t('sent', { user });
}
