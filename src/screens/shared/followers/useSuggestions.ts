import { FetchFollowerSuggestionsDocument } from '@/api/graphql/operations';
import { ALL_SUGGESTIONS } from '@/store/followers/queries';
import { useQuery } from '@/store/kit/useQuery';
import { toCandidate } from './people';

/** All suggested followers. Every list of them reads this one cached reply, so that they agree. */
export function useSuggestions() {
  const query = useQuery(FetchFollowerSuggestionsDocument, ALL_SUGGESTIONS);
  return { ...query, rows: query.data?.getFollowerSuggestions.map(toCandidate) ?? [] };
}
export type Suggestions = ReturnType<typeof useSuggestions>;
