import type { Respondent } from '@/api/records';
import { PersonRow } from '@/components/ItemRow';
import { List } from '@/components/List';
import { memberGroups } from '@/components/memberGroups';
import type { RootState } from '@/store/kit/types';
import { useStore } from '@/store/kit/use';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { Banner } from './ads/adViews';
import { openMember } from './roads/openMember';
import type { Walker } from './screen';

interface RespondentsProps extends Walker {
  of: (state: RootState) => RootState['attendees'];
  onRefresh: () => unknown;
  /** Shows an ad below the players. */
  hasAd?: boolean;
  /** A poll's non-voters are opened by user id. */
  isPoll?: boolean;
}

/** The members who gave the same answer to an event or a poll, or none yet, grouped by member type. */
export function Respondents({ of, onRefresh, hasAd, isPoll, ...walker }: RespondentsProps) {
  const people = useStore(of);
  const lastPlayer = hasAd && people.data.player?.at(-1);
  const row = (person: Respondent) => (
    <>
      <PersonRow
        person={person}
        onPress={() => openMember(walker, isPoll ? { userId: person.userId } : { teamMemberId: person.teamMemberId })}
      />
      {person === lastPlayer && <Banner place="attendanceBanner" margin={{ top: layoutMetrics.marginSizeM }} />}
    </>
  );
  return (
    <List
      of={people}
      groups={memberGroups(people.data)}
      row={row}
      empty={{ title: 'emptyMembersTitle' }}
      onRefresh={onRefresh}
    />
  );
}
