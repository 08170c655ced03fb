import { type ComponentType, useContext, useEffect, useEffectEvent } from 'react';
import type { ChatMember, ChatRoom } from '@/api/records';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { t } from '@/i18n/t';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useLastShown } from '@/navigation/useLastShown';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useChatMembers, useChatRoom } from '@/store/chat/useChatData';
import { OfflineNotice } from './OfflineNotice';

export interface RoomProps extends ScreenProps {
  room: ChatRoom;
  members: ChatMember[];
}

/**
 * A screen about one room. `Content` is mounted only while the user is in that room, so it can't write to it later. A form
 * stays, and the server refuses what it sends.
 */
export const roomScreen =
  (Content: ComponentType<RoomProps>, { isForm = false } = {}): Screen<{ roomId: string }> =>
  (props) => {
    const room = useChatRoom(props.route.roomId);
    const members = useChatMembers(props.route.roomId);
    // The database refuses the list to others for good, so whoever is added while they are here reads it again.
    const readMembersAgain = useEffectEvent(() => void (members.data?.length === 0 && members.retry()));
    const isInRoom = !!room.data;
    useEffect(() => {
      if (isInRoom) readMembersAgain();
    }, [isInRoom]);
    const isGone = room.data === null || (!!room.data && members.data?.length === 0);
    const { keepSaved } = useContext(FormHostContext)!;
    useEffect(() => {
      if (isGone) keepSaved(); // what was entered for the room is over
    }, [isGone, keepSaved]);
    const lastRoom = useLastShown('room', room.data ?? undefined);
    const lastMembers = useLastShown('members', members.data?.length ? members.data : undefined);
    if (isForm && lastRoom && lastMembers) return <Content {...props} room={lastRoom} members={lastMembers} />;
    if (room.data === null) return <ErrorView message={t('chatRoomLoadError')} />;
    const left = room.data;
    // The user's own entry can outlast the room, or their membership.
    if (left && members.data?.length === 0)
      return (
        <ErrorView
          message={t('chatRoomLoadError')}
          buttonText="leaveChat"
          handleOnPress={() => props.actions.leaveChatRoom(left)}
        />
      );
    if (room.data && members.data) return <Content {...props} room={room.data} members={members.data} />;
    const failed = [room, members].filter(({ error }) => error);
    const retry = () => {
      for (const read of failed) read.retry();
    };
    return failed[0] ? (
      <ErrorView error={failed[0].error} buttonText="retry" handleOnPress={retry} />
    ) : (
      <>
        <OfflineNotice />
        <LoadingSpinner />
      </>
    );
  };
