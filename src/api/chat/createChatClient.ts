import { appConstants } from '@/config/appConstants';
import { createObservable } from '@/utils/observable';
import type { ChatMember, ChatUser } from '../records';
import { connect, type Listener } from './connect';
import { messageOperations } from './messages';
import { parseCount } from './parseRecords';
import { roomOperations } from './rooms';

/** Signs in to the database. Every operation names its room, so several rooms can be open at once. */
export async function createChatClient(token: string, user: ChatMember) {
  const connection = await connect(token);
  const { at, follow, note, untilClosed } = connection;
  const userPath = `users/${user._id}`;
  const online = createObservable(false);
  let retryTimer: ReturnType<typeof setInterval> | undefined;
  const followOnline = ({ onChange }: Listener<boolean>) =>
    follow<boolean>(at('.info/connected'), { onChange: (value) => onChange(!!value) });
  followOnline({
    onChange(value) {
      online.set(value);
      clearInterval(retryTimer);
      // On a phone nothing tells the SDK that the network is back, and by then it may be waiting for minutes.
      if (!value) retryTimer = setInterval(connection.reconnect, appConstants.TIMEOUT);
    },
  });

  return {
    ...roomOperations(connection, user._id),
    ...messageOperations(connection, user._id),
    followOnline,
    reconnect: connection.reconnect,
    reconnectIfOffline: () => void (online.get() || connection.reconnect()),
    untilOnline: () =>
      untilClosed(
        new Promise<void>((resolve) => {
          const stop = online.subscribe(check);
          function check() {
            if (!online.get()) return;
            stop();
            resolve();
          }
          check();
        }),
      ),
    close() {
      connection.close();
      clearInterval(retryTimer);
    },

    /** Follows the whole record, which also keeps the user's rooms cached for when the connection is lost. */
    loadUser(onBadge: (count: number) => void) {
      follow<ChatUser>(at(userPath), { onChange: (record) => onBadge(parseCount(record?.badge)) });
      note({
        [`${userPath}/_id`]: user._id,
        [`${userPath}/name`]: user.name,
        [`${userPath}/avatar`]: user.avatar,
      });
    },
    clearBadge: () => note({ [`${userPath}/badge`]: 0 }),
  };
}
export type ChatClient = Awaited<ReturnType<typeof createChatClient>>;
