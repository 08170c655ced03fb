/*
 * Sorts posts into four kinds and supplies a title and an icon for each. The kind is derived from
 * a post's type and, for polls, from its first choice; titles and icons are then looked up by kind
 * in one table. That table also defines the kind type, so a new entry widens the type, while
 * `postKindOf` must be taught to return it.
 */
import type { PostRecord } from '@/api/records';
import { Icon, type IconName } from '@/components/icons/Icon';
import type { TextKey } from '@/i18n/t';

/** The kinds of post. To the server, a vote on dates is a poll too. */
const kinds = {
  post: { title: 'post', icon: 'note-add' },
  attendance: { title: 'attendance', icon: 'MaterialCommunityIcons:account-check' },
  poll: { title: 'poll', icon: 'MaterialCommunityIcons:poll' },
  schedule: { title: 'scheduleAdjustment', icon: 'MaterialCommunityIcons:calendar-plus' },
} as const satisfies Record<string, { title: TextKey; icon: IconName }>;

export type PostKind = keyof typeof kinds;

type PostTypeFields = Pick<PostRecord, 'postType' | 'choices'>;

/**
 * Only the first choice is examined. A poll with no choices yields undefined there, so it isn't a
 * vote on dates.
 */
export const isVoteOnDates = ({ postType, choices }: PostTypeFields) =>
  postType === 'poll' && choices[0]?.choiceType.String === 'schedule';

export function postKindOf(post: PostTypeFields): PostKind {
  const { postType } = post;
  if (postType === 'post' || postType === 'attendance') return postType;
  // Any other type ends here. A `poll` whose first choice is of type `schedule` becomes
  // `schedule`; everything else becomes `poll`.
  return isVoteOnDates(post) ? 'schedule' : 'poll';
}

export const titleOfKind = (kind: PostKind): TextKey => kinds[kind].title;

interface PostKindIconProps {
  kind: PostKind;
  size?: number;
  color: string;
}

/**
 * For other kinds the style is `false`, which React Native ignores.
 */
export const PostKindIcon = ({ kind, size, color }: PostKindIconProps) => (
  <Icon name={kinds[kind].icon} size={size} color={color} style={kind === 'poll' && rotated} />
);

/** Turns the icon's bars horizontal, like those of a poll. */
const rotated = { transform: [{ rotate: '90deg' }] } as const;
