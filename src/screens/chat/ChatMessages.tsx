/*
 * Shows one room's conversation: the client's messages together with those still in the outbox,
 * above a typing line and the composer. What the composer hands over goes through `send` to the
 * store, and comes back here as an outbox entry until it is sent. While the screen is seen, an
 * effect reports the messages as received and clears the room's badge.
 */
import { setStringAsync } from 'expo-clipboard';
import { useCallback, useContext, useEffect } from 'react';
import { Text } from 'react-native';
import { getFirstName } from '@/api/chat/texts';
import type { ChatMember } from '@/api/records';
import { CommentThread } from '@/components/comments/CommentThread';
import { showActionSheet } from '@/components/dialogs/dialogs';
import { openMenu } from '@/components/menus/menu';
import { t } from '@/i18n/t';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { subscribeToTopic } from '@/platform/push';
import type { MessageContent } from '@/store/chat/chatOutbox';
import { ownChatMember } from '@/store/chat/selectors';
import { useChatClient, useChatMessages } from '@/store/chat/useChatData';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { Composer } from './Composer';
import { chatMenuItems } from './chatMenuItems';
import { MessageRow } from './MessageRow';
import { OfflineNotice } from './OfflineNotice';
import { type RoomProps, roomScreen } from './roomScreen';
import { type MessageRowData, toMessageRows } from './toMessageRows';
import { useTypingMember } from './typing';
import { useIsSeen } from './useIsSeen';

export const ChatMessages = roomScreen(function Room(props: RoomProps) {
  const { actions, navigator, room, members } = props;
  const roomId = room._id;
  // The `!` relies on a form host around this screen: with a null context, opening the menu would
  // throw.
  const host = useContext(FormHostContext)!;
  useTopBar({ title: room.name, right: ['kebabMenu'], onPressMenu: () => openMenu(chatMenuItems(props, host.close)) });

  const client = useChatClient();
  const { data, error, retry } = useChatMessages(roomId);
  const messages = data?.messages;
  const isSeen = useIsSeen(navigator);
  useEffect(() => void subscribeToTopic(`chat_${roomId}`), [roomId]);
  useEffect(() => {
    // An open room that isn't seen reports nothing. As `isSeen` is a dependency, the effect runs
    // again when the screen comes into view and then handles what arrived meanwhile.
    if (!isSeen || !messages) return;
    client?.receiveMessages(roomId, messages);
    if (room.badge) client?.clearRoomBadge(roomId);
  }, [client, isSeen, messages, roomId, room.badge]);

  const user = useStore(ownChatMember);
  // The outbox holds other kinds of change and other rooms' messages too. Returning an array of
  // one or none filters these out and narrows the type in one step.
  const unsent = useStore(({ chatOutbox }) =>
    chatOutbox.data.flatMap((it) => (it.kind === 'sendMessage' && it.room._id === roomId ? [it] : [])),
  );
  const send = (content: MessageContent) => void actions.sendChatMessage(room, content, user);
  // Taken out of `room` so that the callback depends on a string: a new room object with the same
  // name keeps `showActions` the same, and the memoized rows needn't render again for it.
  const { name } = room;
  const showActions = useCallback(
    ({ message, status, unsent: failed }: MessageRowData) => {
      const { text } = message;
      // A message that hasn't been sent is dropped from the outbox; a sent one is deleted by its
      // id.
      const remove = () =>
        failed ? actions.discardChatMessage(failed) : actions.deleteChatMessage({ _id: roomId, name }, message._id);
      // Other people's messages have no status, so they can't be deleted here, nor can one that is
      // just being sent. A picture without text from somebody else leaves no choices, and then no
      // sheet opens.
      const choices = [
        ...(text ? [{ text: t('copyText'), run: () => setStringAsync(text) }] : []),
        ...(status && status !== 'sending' ? [{ text: t('deleteMessage'), run: remove, danger: true }] : []),
      ];
      if (choices.length) showActionSheet('', choices);
    },
    [actions, roomId, name],
  );

  // Before the messages have loaded, the rows consist of the unsent ones alone.
  return (
    <>
      <OfflineNotice />
      <CommentThread
        isLive
        comments={toMessageRows(messages ?? [], unsent, user._id)}
        row={(row) => <MessageRow {...row} onLongPress={showActions} onResend={actions.sendChatChange} />}
        empty={null}
        isLoading={!messages}
        error={error}
        onRetry={retry}
        moreText="loadEarlierMessages"
        isLoadingMore={data?.isLoadingEarlier}
        onMore={data?.loadEarlier}
      >
        <TypingLine members={members.filter(({ _id }) => _id !== user._id)} />
        <Composer roomId={roomId} onSend={send} />
      </CommentThread>
    </>
  );
});

/** Keeps its height while nobody types, so that the messages don't jump. */
function TypingLine({ members }: { members: readonly ChatMember[] }) {
  const s = useStyles();
  const member = useTypingMember(members);
  return (
    <Text numberOfLines={1} style={s.typing}>
      {member && t('isTyping', { user: getFirstName(member.name) })}
    </Text>
  );
}

/**
 * The minimum height equals the line height, so the empty line is as tall as a written one.
 */
const useStyles = styles((colors) => ({
  typing: { minHeight: 22, paddingHorizontal: 16, fontSize: 13, lineHeight: 22, color: colors.hintText },
}));
