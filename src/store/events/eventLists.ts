// The slice that the upcoming, unanswered and past event lists share.
import type { EventRecord, EventType } from '@/api/records';
import { get } from '@/api/rest';
import { type OffsetList, offsetList, offsetReducers, pageQuery } from '../kit/offsetList';
import type { RootState } from '../kit/types';
import { type LikeState, withRowLike } from '../shared/likes';
import { currentTeamId, teamPath } from '../shared/paths';

interface EventListState extends OffsetList<EventRecord & { selected?: boolean }> {
  showFilter: boolean;
  /** Empty for no filter. */
  eventType: '' | EventType;
}
export const initialEventList = (): EventListState => ({ ...offsetList(), showFilter: false, eventType: '' });

export const eventListReducers = {
  ...offsetReducers<EventRecord, EventListState>(),
  LIKE: (s: EventListState, { data }: { data: LikeState }): EventListState => ({
    ...s,
    data: withRowLike(s.data, data),
  }),
  CLEAR: initialEventList,
};
/** The action types that don't follow the usual pattern. */
export const eventListTypes = (name: string) => ({
  DELETE: `kolvne/${name}/DELETE`,
  RESET_OFFSET: `kolvne/${name}/RESET_OFFSET`,
});

/** The read options for a page of one list. `order` is put after the search text. */
export const eventPage = (key: 'upcomingEvents' | 'unrespondedEvents' | 'pastEvents', order?: string) => ({
  need: currentTeamId,
  send: (s: RootState) => get(teamPath(s, `${key}${pageQuery(s[key], order)}&eventType=${s[key].eventType}`)),
});
