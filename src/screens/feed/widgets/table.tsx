/*
 * Describes the home widgets as data: each row joins a key, an optional condition on the store's
 * state and a function that draws the widget. The array's order is the display order. The final
 * score has two rows, one on each side of the posts, whose conditions exclude each other.
 */
import dayjs from 'dayjs';
import type { ReactNode } from 'react';
import type { Walker } from '@/screens/kit/screen';
import type { RootState } from '@/store/kit/types';
import { AlbumWidget, isViewable } from './AlbumWidget';
import { PostsWidget } from './PostsWidget';
import { InviteMemberSmallWidget } from './prompts';
import { RecentCreatedFinalScoreWidget } from './RecentCreatedFinalScoreWidget';
import { openGameOf, RecentEndGameWidget } from './RecentEndGameWidget';
import { SeasonStatsWidget, seasonOf } from './SeasonStatsWidget';
import { Upcoming } from './Upcoming';

export interface WidgetRow {
  key: string;
  /** The widget is hidden while this is falsy. */
  when?: (state: RootState) => unknown;
  draw: (walker: Walker) => ReactNode;
}

/** A final score is shown above the posts for 24 hours, and below them after that. */
const hasScore = ({ recentCreatedFinalScore: { loaded, data } }: RootState) => loaded && Object.keys(data).length > 0;
/**
 * A score from Monday 10:00 is recent until Tuesday 10:00, and no longer at that exact moment.
 * Without a `createdAt`, dayjs takes the current time, so the score counts as recent.
 */
const isRecent = ({ recentCreatedFinalScore: { data } }: RootState) =>
  dayjs(data.finalScore?.createdAt).add(24, 'hours').isAfter(dayjs());

const finalScore = (isFresh: boolean): WidgetRow => ({
  key: isFresh ? 'newFinalScore' : 'finalScore',
  // For a score 30 hours old `isRecent` is false, so only the row made with `isFresh` false
  // passes.
  when: (state) => hasScore(state) && isRecent(state) === isFresh,
  draw: (walker) => <RecentCreatedFinalScoreWidget {...walker} />,
});

/** The widgets in display order. */
export const widgets: readonly WidgetRow[] = [
  { key: 'upcoming', draw: (walker) => <Upcoming {...walker} /> },
  {
    key: 'inviteMembers',
    // An unknown member count is taken as 0, so it passes the test for a team of one.
    when: ({ currentTeam, inviteMemberReminder }) =>
      (currentTeam.membersCount ?? 0) <= 1 && currentTeam.hasCreatedEvent && inviteMemberReminder,
    draw: (walker) => <InviteMemberSmallWidget {...walker} />,
  },
  { key: 'lastGame', when: openGameOf, draw: (walker) => <RecentEndGameWidget {...walker} /> },
  finalScore(true),
  { key: 'posts', draw: (walker) => <PostsWidget {...walker} /> },
  finalScore(false),
  { key: 'season', when: seasonOf, draw: (walker) => <SeasonStatsWidget {...walker} /> },
  {
    key: 'album',
    when: ({ albumFiles: { loaded, data } }) => loaded && data.some(isViewable),
    draw: (walker) => <AlbumWidget {...walker} />,
  },
];
