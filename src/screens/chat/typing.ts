import { useEffect, useRef, useState } from 'react';
import type { ChatMember } from '@/api/records';
import { useChatClient } from '@/store/chat/useChatData';

const TYPING_PAUSE_MS = 2000;

/** Returns the function to call at each keystroke. The user counts as typing until a pause, or until the room closes. */
export function useReportTyping(roomId: string) {
  const client = useChatClient();
  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(
    () => () => {
      if (pause.current) client?.setIsTyping(roomId, false);
      clearTimeout(pause.current);
      pause.current = undefined;
    },
    [client, roomId],
  );
  return () => {
    if (!pause.current) client?.setIsTyping(roomId, true);
    clearTimeout(pause.current);
    pause.current = setTimeout(() => {
      pause.current = undefined;
      client?.setIsTyping(roomId, false);
    }, TYPING_PAUSE_MS);
  };
}

/**
 * A member who has started to type since the room was opened. A flag that was set before may be that of an app that
 * was closed in the middle of a word.
 */
export function useTypingMember(members: readonly ChatMember[]) {
  const typing = members.filter(({ isTyping }) => isTyping);
  const [oldIds, setOldIds] = useState(() => typing.map(({ _id }) => _id));
  const stillSet = oldIds.filter((id) => typing.some(({ _id }) => _id === id));
  if (stillSet.length < oldIds.length) setOldIds(stillSet);
  return typing.find(({ _id }) => !oldIds.includes(_id));
}
