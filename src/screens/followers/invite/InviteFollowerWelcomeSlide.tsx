/*
 * Leads a new user through an introduction, a choice of suggested people and the other invitation
 * channels. The picked people are held here, above the pages, so that the page for picking and the
 * done button work on the same list. Done sends the invitations if somebody was picked and
 * otherwise just closes the modal, as cancelling does.
 */
import { FetchFollowerSuggestionsDocument } from '@/api/graphql/operations';
import { WelcomeSlide } from '@/components/slides/WelcomeSlide';
import type { Slide } from '@/components/slides/WelcomeSlideContent';
import type { Screen } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { useSave } from '@/navigation/useSave';
import { type FollowerCandidate, toCandidate } from '@/screens/shared/followers/people';
import { useQuery } from '@/store/kit/useQuery';
import { useTheme } from '@/theme/theme';
import { FenwixWelcomeSlide } from './FenwixWelcomeSlide';
import { FollowerInviteOptions } from './FollowerInviteOptions';
import { SelectInviteFollowerView } from './SelectInviteFollowerView';

/** Introduces followers, and invites the suggested people that are picked on the way. */
export const InviteFollowerWelcomeSlide: Screen = (props) => {
  const { actions, navigator } = props;
  const { tutorial } = useTheme();
  const { data } = useQuery(FetchFollowerSuggestionsDocument, { count: 20 });
  // Empty while the query has no data as well as when nobody is suggested. The page for picking is
  // then left out, so there are two pages, and three once suggestions arrive.
  const suggestions = data?.getFollowerSuggestions.map(toCandidate) ?? [];
  const [selected, setSelected] = useInput<FollowerCandidate[]>('invited', []);
  // Sends the selection as it was at the latest render; the done button uses this only when that
  // is not empty.
  const { save } = useSave({ keys: ['follower'], send: () => actions.inviteFollowers(selected) });

  const selection: Slide = {
    title: 'followerWelcomeSlide.selectFollowers.title',
    message: 'followerWelcomeSlide.selectFollowers.message',
    content: <SelectInviteFollowerView data={suggestions} selectedList={selected} updateList={setSelected} />,
  };
  return (
    <WelcomeSlide
      slidePages={[
        {
          title: 'followerWelcomeSlide.fenwix.title',
          message: 'followerWelcomeSlide.fenwix.message',
          content: <FenwixWelcomeSlide />,
        },
        ...(suggestions.length ? [selection] : []),
        {
          title: 'followerWelcomeSlide.inviteOptions.title',
          content: <FollowerInviteOptions cardColor={tutorial.inviteOption} {...props} />,
        },
      ]}
      doneButtonText="followerWelcomeSlide.done"
      cancelHandler={navigator.dismissModal}
      doneHandler={selected.length ? save : navigator.dismissModal}
    />
  );
};
