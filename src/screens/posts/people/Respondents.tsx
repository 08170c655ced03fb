/*
 * Shows a tab for each choice of a poll, titled with its label and number of votes, with the
 * voters listed inside. All of it is derived from the loaded post, so pulling the votes needs no
 * request besides `fetchPost`. A placeholder is shown until the slice is loaded and is this
 * post's.
 */
import { useState } from 'react';
import type { PostChoice } from '@/api/records';
import { avatarURL } from '@/components/icons/Avatar';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { TabPages } from '@/components/tabs/TabPages';
import { openMember } from '@/navigation/openers/openMember';
import type { ScreenProps } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useStore } from '@/store/kit/hooks';
import { choiceDate } from '../choices';
import { PostPlaceholder } from '../PostPlaceholder';

/** Who voted for which choice of the poll `route.postId`. */
export function Respondents(props: ScreenProps<{ postId: number }>) {
  const { actions, route } = props;
  const { postId } = route;
  const [tab, setTab] = useState(() => props.getState().post.pressedChoice); // it stays while a link's post is in the slice
  const { loaded, choices } = useStore(({ post }) => ({ loaded: post.loaded, choices: post.data.choices }));
  const load = () => actions.fetchPost(postId);
  const isOwn = useOwnRecord('post', postId, { load, refresh: load });
  if (!isOwn || !loaded) return <PostPlaceholder {...props} />;
  const row = ({ id, name, profileImage }: Voter) => (
    <ItemRow
      title={name.String}
      icon="person"
      picture={avatarURL(profileImage)}
      onPress={() => openMember(props, { userId: id })}
    />
  );
  return (
    <TabPages
      first={tab}
      onShow={setTab}
      pages={choices.map((choice) => ({
        title: `${labelOf(choice)} (${choice.votes.length})`,
        content: <List of={{ loaded: true }} rows={votersOf(choice)} row={row} empty={{ title: 'label.noVotes' }} />,
      }))}
    />
  );
}

/**
 * The spread comes first, so that `id` ends up as the voter's user id whatever the vote brings
 * along; the row hands it to `openMember` as `userId`.
 */
const votersOf = ({ votes }: PostChoice) => votes.map((vote) => ({ ...vote, id: vote.userId.Int64 }));
type Voter = ReturnType<typeof votersOf>[number];

/**
 * Choices that aren't text have a date for a label, with the short weekday in brackets.
 */
const labelOf = (choice: PostChoice) =>
  choice.choiceType.String === 'text' ? choice.title.String : choiceDate(choice, 'YYYY/MM/DD (dd)');
