/*
 * Defines the shape of a gift message in the store and converts the server's node into it. Both
 * the open message and the list use this conversion, so their rows can be exchanged. Likes are
 * applied here too, in one function for both slices.
 */
import { errors } from '@/api/errors';
import { MessageDocument, type MessageQuery } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { RootState } from '../kit/types';
import { currentTeamId } from '../shared/paths';

type Node = NonNullable<MessageQuery['getMessage']>;
export type GiftProducts = NonNullable<Node['products']>;
export type GiftProduct = GiftProducts['data'][number];
export type ShippingInfo = Omit<NonNullable<GiftProducts['shippingInfo']>, '__typename'>;

/** A follower's message to the team. */
export interface GiftMessage extends Pick<Node, 'id' | 'content' | 'createdAt' | 'images' | 'liked'> {
  /** The gift, if the message carries one. It has an id of its own. */
  products: GiftProducts | null;
  follower: Pick<Node['user'], 'id' | 'followerId' | 'avatar' | 'bio'> & { name: string };
  count: { comments: number; likes: number };
}

/**
 * Products without an id count as no gift. The name falls back with `||`, so an empty `name` also
 * gives way to `userName`, and the result is a string even if both are missing.
 */
export function toGiftMessage(node: Node): GiftMessage {
  const { id, content, createdAt, images, liked, products, user } = node;
  const { followerId, avatar, bio } = user;
  return {
    id,
    content,
    createdAt,
    images,
    liked,
    products: products?.id ? products : null,
    follower: { id: user.id, followerId, name: user.name || user.userName || '', avatar, bio },
    count: { comments: node.commentsCount, likes: node.likesCount },
  };
}

export async function requestGiftMessage(s: RootState, id: string) {
  const { getMessage } = await request(MessageDocument, { id }, currentTeamId(s));
  // A null message becomes a 404 error, so callers get a message or a rejection, never null.
  if (!getMessage) throw errors(404);
  return toGiftMessage(getMessage);
}

/**
 * `count` is the new total, not a difference.
 */
export interface MessageLikeState {
  id: string;
  count: number;
  liked: boolean;
}
/**
 * Also skips a message that already has this `liked`, count included. Liking one with 4 likes by a
 * count of 5 gives 5; applying the same again returns the same object.
 */
export const withMessageLike = (message: GiftMessage, { id, count, liked }: MessageLikeState): GiftMessage =>
  message.id === id && message.liked !== liked
    ? { ...message, liked, count: { ...message.count, likes: count } }
    : message;
