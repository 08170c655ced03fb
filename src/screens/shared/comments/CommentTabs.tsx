/*
 * Loads an event and both of its comment threads, and shows the threads as two tabs. Until all
 * three slices hold the records of this `eventId`, it draws a spinner, or an error if the event
 * itself could not be loaded. Each tab gets its own draft, and opening a tab tells the store which
 * thread is shown.
 */
import { useState } from 'react';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import { editPrivacy } from '@/navigation/openers/editEvent';
import type { ScreenContext } from '@/navigation/screen';
import { useLoadedRecord, useOwnRecord } from '@/navigation/useOwnRecord';
import { only, useAppStore, useStore } from '@/store/kit/hooks';
import { Comments } from './Comments';
import { draftTypedAt, useCommentDraft } from './useCommentDraft';

interface CommentTabsProps extends ScreenContext {
  of: 'event' | 'score';
  eventId: number;
}

/** The comments on an event or on its score: a tab for members only, and one that both share with followers. */
export function CommentTabs({ of, eventId, ...context }: CommentTabsProps) {
  const { actions, getState } = context;
  const isScore = of === 'score';
  // Read directly for the choice of the first tab, which is made once. If the followers' draft was
  // typed at 200 and the members' at 100, the followers' tab opens; if both are equal, the
  // members' tab does.
  const store = useAppStore();
  // It stays while a link's event is in the slice.
  const [tab, setTab] = useState(() =>
    draftTypedAt(store, `${of}Followers`, eventId) > draftTypedAt(store, of, eventId) ? 1 : 0,
  );
  const fetchMembersComments = isScore ? actions.fetchScoreComments : actions.fetchEventComments;
  // The members' tab of a score never has a mark for new comments. The followers' thread is the
  // same slice for an event and its score.
  const hasUnread = useStore((s) => [!isScore && s.eventComments.isLatestBatch, s.openEventComments.isLatestBatch]);
  const draft = useCommentDraft(of, eventId);
  // A key of its own keeps text that is meant for members out of the followers' thread, and the
  // other way round.
  const followersDraft = useCommentDraft(`${of}Followers`, eventId);
  const loadEvent = () => actions.fetchEvent(eventId);
  // The array calls all three hooks before `every` looks at the results. Joined with `&&`, a first
  // `false` would skip the others and break React's order of hooks.
  const isOwn = [
    useOwnRecord('event', eventId, { load: loadEvent }),
    useLoadedRecord(`${of}Comments`, eventId, () => fetchMembersComments(eventId)),
    useLoadedRecord('openEventComments', eventId, () => actions.fetchOpenEventComments(eventId)),
  ].every(Boolean);
  const { loaded, error } = useStore(({ event }) => only(event, 'loaded', 'error'));
  // An error counts only while there is no event to show. After a failed reload the tabs stay. The
  // button loads the event again, not the comments, whose errors `Comments` shows.
  if (isOwn && !loaded && error) return <ErrorView error={error} buttonText="retry" handleOnPress={loadEvent} />;
  if (!isOwn || !loaded) return <LoadingSpinner />;

  function show(index: number) {
    setTab(index);
    if (index === 1) actions.setShownOpenEventComments(eventId);
    else if (!isScore) actions.setShownEventComments(eventId);
  }
  // Reads the event when the button is pressed, so the editor starts from its current state and
  // not from that of an earlier render.
  const changePrivacy = () => editPrivacy(context, getState().event.data, isScore ? 'Score' : 'Event');
  return (
    <TabPages
      first={tab}
      onShow={show}
      pages={[
        {
          title: t('members'),
          isNew: hasUnread[0],
          content: <Comments of={of} id={eventId} draft={draft} {...context} />,
        },
        {
          title: t('membersAndFollowers'),
          isNew: hasUnread[1],
          content: (
            <Comments
              of={`${of}Followers`}
              id={eventId}
              draft={followersDraft}
              onChangePrivacy={changePrivacy}
              {...context}
            />
          ),
        },
      ]}
    />
  );
}
