import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import { editPrivacy } from '@/navigation/openers/editEvent';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { Comments } from '@/screens/shared/comments/Comments';
import { only, useStore } from '@/store/kit/hooks';

/** The members' comments on a game's score, and those that its event shares with followers. */
export const ScoreComments: Screen<{ gameId: number }> = ({ route: { gameId }, ...context }) => {
  const { actions, getState } = context;
  const hasUnread = useStore((s) => s.openEventComments.isLatestBatch);
  const loadEvent = () => actions.fetchEvent(gameId);
  const isOwn = [
    useOwnRecord('event', gameId, { load: loadEvent }),
    useOwnRecord('scoreComments', gameId, { load: () => actions.fetchScoreComments(gameId) }),
    useOwnRecord('openEventComments', gameId, { load: () => actions.fetchOpenEventComments(gameId) }),
  ].every(Boolean);
  const { loaded, error } = useStore(({ event }) => only(event, 'loaded', 'error'));
  if (isOwn && !loaded && error) return <ErrorView error={error} buttonText="retry" handleOnPress={loadEvent} />;
  if (!isOwn || !loaded) return <LoadingSpinner />;
  const changePrivacy = () => editPrivacy(context, getState().event.data, 'Score');
  return (
    <TabPages
      onShow={(tab) => tab === 1 && actions.setShownOpenEventComments(gameId)}
      pages={[
        { title: t('members'), content: <Comments of="score" id={gameId} {...context} /> },
        {
          title: t('membersAndFollowers'),
          isNew: hasUnread,
          content: <Comments of="scoreFollowers" id={gameId} onChangePrivacy={changePrivacy} {...context} />,
        },
      ]}
    />
  );
};
