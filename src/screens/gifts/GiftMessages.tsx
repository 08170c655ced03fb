/*
 * Shows the store's gift messages as a list of shortened cards, first fetched when the screen gets
 * its first focus. Refreshing and fetching further pages go through store actions, and the list
 * redraws from the record they update.
 */
import { CardTitleContext } from '@/components/cards/cardTitle';
import { List } from '@/components/lists/List';
import { useOnFirstFocus } from '@/navigation/focus';
import type { Screen } from '@/navigation/screen';
import type { GiftMessage } from '@/store/gifts/messageRecord';
import { useStore } from '@/store/kit/hooks';
import { GiftMessageCard } from './GiftMessageCard';

/** The messages that followers have sent to the team. */
export const GiftMessages: Screen = ({ actions, navigator, getState }) => {
  const messages = useStore((s) => s.giftMessages);
  useOnFirstFocus(actions.fetchGiftMessages);
  // Selecting comes before the push, so the store knows the message when its page mounts. The page
  // itself gets only the id and loads by it.
  function openDetail(message: GiftMessage) {
    actions.selectGiftMessage(message);
    void navigator.push('giftMessageDetail', { messageId: message.id });
  }
  return (
    <List
      of={messages}
      rows={messages.data}
      row={(message) => (
        <CardTitleContext value={message.follower.name}>
          <GiftMessageCard
            limited
            message={message}
            handleClickContent={openDetail}
            {...{ actions, navigator, getState }}
          />
        </CardTitleContext>
      )}
      empty={{ title: 'gift.messages.emptyMessageTitle', icon: 'follower_message' }}
      onRefresh={() => actions.refreshGiftMessages()}
      onEnd={messages.pageInfo.hasNextPage ? () => actions.fetchMoreGiftMessages() : undefined}
    />
  );
};
