/*
 * Sets out the home widgets as rows of key, condition and drawing function, in the order they
 * appear. The events and posts rows wait until their first load has succeeded or failed, so an
 * error lets them through too and `Upcoming` can show it. The other conditions look for content
 * worth showing or, for the invitation, at the state of the team.
 */
import dayjs from 'dayjs';
import type { ReactNode } from 'react';
import type { ScreenContext } from '@/navigation/screen';
import type { LoadState } from '@/store/kit/loads';
import type { RootState } from '@/store/kit/types';
import { AlbumWidget, isViewable } from './AlbumWidget';
import { PostsWidget } from './PostsWidget';
import { InviteMemberSmallWidget } from './prompts';
import { RecentCreatedFinalScoreWidget } from './RecentCreatedFinalScoreWidget';
import { RecentEndGameWidget, unscoredGameOf } from './RecentEndGameWidget';
import { SeasonStatsWidget, seasonOf } from './SeasonStatsWidget';
import { Upcoming } from './Upcoming';

export interface WidgetRow {
  key: string;
  /** The widget is hidden while this is falsy. */
  when?: (state: RootState) => unknown;
  draw: (context: ScreenContext) => ReactNode;
}

/** A final score is shown above the posts for 24 hours, and below them after that. */
const hasScore = ({ recentCreatedFinalScore: { loaded, data } }: RootState) => loaded && Object.keys(data).length > 0;
/**
 * The clock is read at each call, so a score moves below the posts when the condition is next
 * evaluated after the 24 hours, not by a timer.
 */
const isRecent = ({ recentCreatedFinalScore: { data } }: RootState) =>
  dayjs(data.finalScore?.createdAt).add(24, 'hours').isAfter(dayjs());

/**
 * Called once with true and once with false. The differing keys keep the two rows distinct in the
 * list.
 */
const finalScore = (isFresh: boolean): WidgetRow => ({
  key: isFresh ? 'newFinalScore' : 'finalScore',
  when: (state) => hasScore(state) && isRecent(state) === isFresh,
  draw: (context) => <RecentCreatedFinalScoreWidget {...context} />,
});

/** Whether the first load has ended. */
export const hasAnswered = ({ loaded, error }: LoadState<unknown>) => loaded || !!error;

/** The widgets in display order. */
export const widgets: readonly WidgetRow[] = [
  { key: 'upcoming', when: ({ upcomings }) => hasAnswered(upcomings), draw: (context) => <Upcoming {...context} /> },
  {
    key: 'inviteMembers',
    // All three parts must hold: at most one member, an event already created and the reminder
    // switched on.
    when: ({ currentTeam, inviteMemberReminder }) =>
      (currentTeam.membersCount ?? 0) <= 1 && currentTeam.hasCreatedEvent && inviteMemberReminder,
    draw: (context) => <InviteMemberSmallWidget {...context} />,
  },
  { key: 'lastGame', when: unscoredGameOf, draw: (context) => <RecentEndGameWidget {...context} /> },
  finalScore(true),
  { key: 'posts', when: ({ homePosts }) => hasAnswered(homePosts), draw: (context) => <PostsWidget {...context} /> },
  finalScore(false),
  { key: 'season', when: seasonOf, draw: (context) => <SeasonStatsWidget {...context} /> },
  {
    key: 'album',
    // One viewable file is enough, but a loaded album with none keeps the row hidden.
    when: ({ albumFiles: { loaded, data } }) => loaded && data.some(isViewable),
    draw: (context) => <AlbumWidget {...context} />,
  },
];
