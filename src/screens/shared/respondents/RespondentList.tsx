import type { Respondent } from '@/api/records';
import { List } from '@/components/lists/List';
import { toMemberGroups } from '@/components/lists/toMemberGroups';
import { PersonRow } from '@/components/rows/ItemRow';
import { openMember } from '@/navigation/openers/openMember';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { AdBanner } from '../ads/adViews';

interface RespondentListProps extends ScreenContext {
  of: (state: RootState) => RootState['attendees'];
  onRefresh: () => unknown;
  /** Shows an ad below the players. */
  hasAd?: boolean;
  /** A poll's non-voters are opened by user id. */
  isPoll?: boolean;
}

/** The members who gave the same answer to an event or a poll, or none yet, grouped by member type. */
export function RespondentList({ of, onRefresh, hasAd, isPoll, ...context }: RespondentListProps) {
  const people = useStore(of);
  const lastPlayer = hasAd && people.data.player?.at(-1);
  const row = (person: Respondent) => (
    <>
      <PersonRow
        person={person}
        onPress={() => openMember(context, isPoll ? { userId: person.userId } : { teamMemberId: person.teamMemberId })}
      />
      {person === lastPlayer && <AdBanner place="attendanceBanner" margin={{ top: layoutMetrics.marginSizeM }} />}
    </>
  );
  return (
    <List
      of={people}
      groups={toMemberGroups(people.data)}
      row={row}
      empty={{ title: 'emptyMembersTitle' }}
      onRefresh={onRefresh}
    />
  );
}
