/*
 * Draws one gift message as a card, both as a row of the list and as the whole of its own page.
 * The message comes in as a prop and the card keeps no state of its own: taps either open another
 * screen or call a store action, and a changed message comes back through the prop. The part for
 * administrators reads the store itself, for the user's role and for whether an answer to this
 * message is being sent. It then offers the one step that the gift's status allows.
 */
import { Pressable, Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { CardHeader } from '@/components/cards/CardHeader';
import { ReactionButtons } from '@/components/cards/ReactionButtons';
import { ReactionCounts } from '@/components/cards/ReactionCounts';
import { confirm } from '@/components/dialogs/dialogs';
import { useLateContent } from '@/components/layout/lateContent';
import { FastImage } from '@/components/media/FastImage';
import { Time } from '@/components/text/Time';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import type { GiftMessage } from '@/store/gifts/messageRecord';
import { useStore } from '@/store/kit/hooks';
import { isAdministrator } from '@/store/shared/selectors';
import { styles } from '@/theme/theme';
import { formatDay } from '@/utils/dates';
import { GiftCard } from './GiftCard';
import { isOnItsWay } from './giftStatus';

interface GiftMessageCardProps extends ScreenContext {
  message: GiftMessage;
  /** Cuts the text after six lines. */
  limited?: boolean;
  /**
   * Turns the text and the picture into one button. Without it they are plain content, as on the
   * detail page, which has nothing further to open.
   */
  handleClickContent?: (message: GiftMessage) => void;
}

export function GiftMessageCard({ message, limited, handleClickContent, ...context }: GiftMessageCardProps) {
  const s = useStyles();
  const { actions, navigator } = context;
  const { id: messageId, follower, content, images, products, count } = message;

  // The follower's page takes other field names than the message has: followerId becomes id, and
  // avatar becomes avatarUrl.
  function openFollower() {
    const { followerId: id, name, avatar: avatarUrl, bio } = follower;
    return navigator.push('followerDetail', { follower: { id, name, avatarUrl, bio } });
  }
  const openInquiry = () =>
    navigator.showModal('inquirySheet', {
      inquiryType: 'inquiry',
      subject: t('inquiry'),
      ticketKey: 'follower_message',
      ticketValue: messageId,
      category: 'gift message',
      placeholder: t('gift.helpMessage'),
      submitConfirmation: t('sendInquiryConfirmation'),
    });
  const openLikes = () => navigator.push('giftReactions', { messageId });
  // Selects the message before the push, so the store has been told of it by the time the comments
  // screen mounts. The likes screen goes without this step because it loads by the id alone.
  function openComments() {
    actions.selectGiftMessage(message);
    return navigator.push('giftComments', { messageId });
  }

  // Built once and placed either inside the Pressable or straight into the card. Only the first
  // picture is used, and a message whose images are null or empty shows none.
  const body = (
    <>
      <Text numberOfLines={limited ? 6 : undefined} style={s.text}>
        {content}
      </Text>
      {images?.[0] && <FastImage uri={images[0].url} resizeMode="contain" style={s.picture} />}
    </>
  );
  return (
    <View style={s.card}>
      <CardHeader
        name={follower.name}
        picture={follower.avatar || undefined}
        menu={[{ icon: 'help-outline', label: 'inquiry', action: openInquiry }]}
        onPress={openFollower}
      >
        <Time date={message.createdAt} />
      </CardHeader>
      {handleClickContent ? (
        <Pressable
          role="button"
          style={({ pressed }) => pressed && s.pressed}
          onPress={() => handleClickContent(message)}
        >
          {body}
        </Pressable>
      ) : (
        body
      )}
      {/* The keys keep a recycled list row from showing another gift expanded, and from taking its status for a new one. */}
      {products && <GiftCard key={products.id} products={products} navigator={navigator} />}
      <AnswerButton key={message.id} message={message} {...context} />
      <ReactionCounts
        items={[
          { of: 'likes', count: count.likes, onPress: openLikes },
          { of: 'comments', count: count.comments, onPress: openComments },
        ]}
      />
      <ReactionButtons
        liked={message.liked}
        onLike={() => actions.likeMessage(message)}
        onUnlike={() => actions.unlikeMessage(message)}
        onComment={openComments}
      />
    </View>
  );
}

/** What an administrator does next with the gift: answer the request, or confirm that it has arrived. */
function AnswerButton({ message, actions, navigator }: { message: GiftMessage } & ScreenContext) {
  const s = useStyles();
  const isAdmin = useStore(isAdministrator);
  // The store lists the ids of the messages whose answers are under way, so one card can be busy
  // while its neighbours stay usable, and it stays so when the user leaves and returns.
  const busy = useStore(({ giftMessages }) => giftMessages.answering.includes(message.id));
  // Has to stay above the early return, since React needs the same hooks in the same order on
  // every render. A message without products passes an empty status.
  useLateContent(message.products?.status ?? '');
  if (!isAdmin || !message.products) return null;
  const { status, approvalDeadline } = message.products;
  // A gift still waiting for an answer. The button only opens the sheet where the answer is given,
  // so its busy state can't come from this press and is read from the store.
  if (status === 'SENDED')
    return (
      <View style={s.answer}>
        <Button
          text="gift.responseGiftBtn"
          busy={busy}
          onPress={() => navigator.showOverlay('GiftResponse', { message })}
        />
        {approvalDeadline ? (
          <Text style={s.deadline}>{t('gift.approveGiftDeadline', { date: formatDay(approvalDeadline, '/') })}</Text>
        ) : null}
      </View>
    );
  // The action runs only once the dialog is agreed to. A gift that is delivered, canceled or
  // rejected fails the isOnItsWay test below, and React draws nothing for the resulting false.
  const confirmReceipt = () => confirm(t('gift.receiveGiftAttention'), () => actions.receivedGiftMessage(message));
  return (
    isOnItsWay(status) && (
      <View style={s.answer}>
        <Button text="gift.status.receivedGiftBtn" busy={busy} onPress={confirmReceipt} />
      </View>
    )
  );
}

const useStyles = styles((colors) => ({
  card: { marginBottom: 8, backgroundColor: colors.content },
  pressed: { opacity: 0.6 },
  text: { marginHorizontal: 16, marginVertical: 12, fontSize: 15, lineHeight: 22, color: colors.primaryText },
  picture: { width: '100%', aspectRatio: 1 },
  answer: { gap: 8, paddingTop: 16, paddingHorizontal: 16 },
  deadline: { fontSize: 13, textAlign: 'center', color: colors.secondaryText },
}));
