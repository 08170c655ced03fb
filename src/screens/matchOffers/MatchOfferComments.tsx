/*
 * Shows the comment thread of one match offer, with an input for new comments and a menu on each.
 * The comments live in a single part of the store, so the screen first checks that they belong to
 * its own offer. Loading, loading more and refreshing are store actions, and their results come
 * back through that same part. Each row gets the screen's context, from which it deletes, reports
 * or opens the team's profile.
 */
import { View } from 'react-native';
import { isGone } from '@/api/errors';
import { CommentInput } from '@/components/comments/CommentInput';
import { CommentRow } from '@/components/comments/CommentRow';
import { CommentThread } from '@/components/comments/CommentThread';
import { confirm } from '@/components/dialogs/dialogs';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { AvatarBadge } from '@/components/icons/Avatar';
import { TeamLogo } from '@/components/icons/TeamLogo';
import type { MenuItem } from '@/components/menus/menu';
import { formatPostedTime } from '@/components/text/Time';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { reportComment } from '@/screens/shared/comments/reportComment';
import { type CreateComment, useCommentDraft } from '@/screens/shared/comments/useCommentDraft';
import { useStore } from '@/store/kit/hooks';
import type { MatchOfferComment } from '@/store/matchOffers/offerModel';
import { OfferErrorView } from './shared/OfferErrorView';

/** What teams ask about an offer, and the host's answers. */
export const MatchOfferComments: Screen<{ matchOfferId: string }> = ({ route: { matchOfferId }, ...context }) => {
  const { actions } = context;
  // error covers the whole thread; moreError is compared with it below to tell which request
  // failed.
  const { data, error, moreError, loading, pageInfo } = useStore((s) => s.matchOfferComments);
  const load = () => actions.fetchMatchOfferComments(matchOfferId);
  // Also serves as the retry when the failed request was for more comments, so that the first page
  // isn't fetched again instead.
  const loadMore = () => actions.fetchMoreMatchOfferComments(matchOfferId);
  // False while the store holds another offer's comments.
  const isOwn = useOwnRecord('matchOfferComments', matchOfferId, {
    load,
    refresh: () => actions.refreshMatchOfferComments(matchOfferId),
  });
  // The draft is kept by kind and id, so it belongs to this offer.
  const { text, setText, send, isSending } = useCommentDraft('matchOffer', matchOfferId);
  const create: CreateComment = (content) => actions.createMatchOfferComment(matchOfferId, content);
  // Another offer's comments are never shown: until the store is this offer's own, the thread is
  // empty and counts as loading.
  const comments = isOwn ? data : [];
  // The full error view needs a gone offer and nothing to show. With comments on screen, an error
  // appears as a notice above them, and they stay readable.
  if (isOwn && !comments.length && isGone(error)) return <OfferErrorView error={error} onRetry={load} />;
  return (
    <>
      {!!error && comments.length > 0 && (
        <LoadFailedNotice error={error} onRetry={error === moreError ? loadMore : load} />
      )}
      <CommentThread
        isLive
        comments={comments}
        isLoading={!isOwn || loading}
        error={error}
        onRetry={load}
        onMore={pageInfo.hasNextPage ? loadMore : undefined}
        empty={{ title: 'commentEmptyTitle', content: 'matchmaking.comments.emptyContent' }}
        row={(comment) => <MatchOfferCommentListItem comment={comment} {...context} />}
      >
        <CommentInput
          text={text}
          isSending={isSending}
          placeholder="matchmaking.comments.placeholder"
          onChange={setText}
          onSend={() => send(create)}
        />
      </CommentThread>
    </>
  );
};

function MatchOfferCommentListItem({ comment, ...context }: { comment: MatchOfferComment } & ScreenContext) {
  const { id, matchOfferId, team, user, isHost, content, createdAt } = comment;
  // Without a signed-in user the id is undefined and matches no author, so the menu offers a
  // report.
  const isMine = useStore(({ auth }) => auth.user?.id === user.id);
  const remove = () => context.actions.deleteMatchOfferComment(matchOfferId, id);
  // One item per comment: authors can delete their own, and others can report it.
  const item: MenuItem = isMine
    ? {
        label: 'delete',
        icon: 'delete',
        danger: true,
        // Deleting waits for the confirmation; remove is passed on, not called here.
        action: () => confirm(t('deleteCommentConfirmation'), remove, { danger: true }),
      }
    : { label: 'report', icon: 'report', action: () => reportComment(context, 'match_offer_comment', id) };
  return (
    <CommentRow
      author={team.name}
      detail={user.name}
      avatar={
        <View>
          <TeamLogo logo={team.logo} name={team.name} />
          {isHost && <AvatarBadge icon="bullhorn" />}
        </View>
      }
      text={content}
      time={() => formatPostedTime(createdAt)}
      menu={[item]}
      onPressAuthor={() => context.navigator.push('matchmakingTeamProfile', { teamId: team.id })}
    />
  );
}
