// Live data of the chat for screens. Each hook signs the chat in if need be, and listens while its component is mounted.
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { Chat } from '@/api/chat/Chat';
import type { Listener, Unsubscribe } from '@/api/chat/connect';
import type { ChatClient } from '@/api/chat/createChatClient';
import type { MessageWindow } from '@/api/chat/messages';
import { NetworkError } from '@/api/errors';
import type { ChatMember, ChatRoom } from '@/api/records';
import { appConstants } from '@/config/appConstants';
import { useObservable } from '@/utils/observable';
import { useAppStore, useStore } from '../kit/hooks';
import type { ChatChange } from './chatOutbox';
import { membersWith, messagesWith, roomsWith, roomWith } from './withUnsentChanges';

interface ChatData<T> {
  /** Undefined until the database has answered. */
  data?: T;
  loading: boolean;
  loaded: boolean;
  /** The sign-in or the read has failed, or is taking too long. A late answer still replaces it. */
  error?: unknown;
  retry: () => void;
}

export const useChatClient = () => useObservable(Chat.client);

function useChatData<T>(key: string, follow: (client: ChatClient, listener: Listener<T>) => Unsubscribe): ChatData<T> {
  const { actions } = useAppStore();
  const client = useChatClient();
  const signInError = useStore(({ chatSession }) => chatSession.error);
  const [attempt, setAttempt] = useState(0);
  const request = `${key} ${attempt}`;
  const [result, setResult] = useState<{ request: string; data?: T; error?: unknown }>();
  const startFollowing = useEffectEvent(follow);

  useEffect(() => {
    if (!client) return void actions.connectChat();
    const timer = setTimeout(() => setResult({ request, error: new NetworkError() }), appConstants.TIMEOUT);
    const answer = (fields: { data: T } | { error: unknown }) => {
      clearTimeout(timer);
      setResult({ request, ...fields });
    };
    const stop = startFollowing(client, {
      onChange: (data) => answer({ data }),
      onError: (error) => answer({ error }),
    });
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [actions, client, request]);

  const current = client && result?.request === request ? result : undefined;
  const error = client ? current?.error : signInError;
  const loaded = current?.data !== undefined;
  const retry = () => {
    void actions.connectChat();
    setAttempt(attempt + 1);
  };
  return { data: current?.data, loaded, loading: !loaded && !error, error, retry };
}

/** Adds the changes that still wait to be stored, all or only those of one room. */
function useUnsentChanges<T>(
  read: ChatData<T>,
  roomId: string | undefined,
  apply: (data: T | undefined, changes: readonly ChatChange[], userId: number | undefined) => T | undefined,
): ChatData<T> {
  const all = useStore(({ chatOutbox }) => chatOutbox.data);
  const userId = useStore(({ auth }) => auth.user?.id);
  const stored = read.data;
  const data = useMemo(() => {
    const changes = roomId === undefined ? all : all.filter(({ room }) => room._id === roomId);
    return apply(stored, changes, userId);
  }, [stored, all, roomId, userId, apply]);
  return { ...read, data, loaded: data !== undefined };
}

export const useChatRooms = () =>
  useUnsentChanges(
    useChatData<ChatRoom[]>('', (client, listener) => client.followRooms(listener)),
    undefined,
    roomsWith,
  );

/** `data` is null while the user isn't in the room, so this also waits for a room that the server is about to create. */
export const useChatRoom = (roomId: string) =>
  useUnsentChanges(
    useChatData<ChatRoom | null>(roomId, (client, listener) => client.followRoom(roomId, listener)),
    roomId,
    roomWith,
  );

export const useChatMembers = (roomId: string) =>
  useUnsentChanges(
    useChatData<ChatMember[]>(roomId, (client, listener) => client.followMembers(roomId, listener)),
    roomId,
    membersWith,
  );

export const useChatMessages = (roomId: string) =>
  useUnsentChanges(
    useChatData<MessageWindow>(roomId, (client, listener) => client.followMessages(roomId, listener)),
    roomId,
    messagesWith,
  );

export const useChatOnline = () => useChatData<boolean>('', (client, listener) => client.followOnline(listener));
