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
  /** Whether there is anything for it to show. */
  when?: (state: RootState) => unknown;
  draw: (walker: Walker) => ReactNode;
}

/** A final score is news for a day: then it stands above the posts, later below them. */
const hasScore = ({ recentCreatedFinalScore: { loaded, data } }: RootState) => loaded && Object.keys(data).length > 0;
const isNews = ({ recentCreatedFinalScore: { data } }: RootState) =>
  dayjs(data.finalScore?.createdAt).add(24, 'hours').isAfter(dayjs());

const finalScore = (isFresh: boolean): WidgetRow => ({
  key: isFresh ? 'newFinalScore' : 'finalScore',
  when: (state) => hasScore(state) && isNews(state) === isFresh,
  draw: (walker) => <RecentCreatedFinalScoreWidget {...walker} />,
});

/** The home screen from top to bottom. */
export const widgets: readonly WidgetRow[] = [
  { key: 'upcoming', draw: (walker) => <Upcoming {...walker} /> },
  {
    key: 'inviteMembers',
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
