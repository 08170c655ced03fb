/*
 * Draws one offer as a pressable card: a header with the menu, the facts and text of the offer, a
 * row of counts, and a comment button. The parent decides what a tap on the card does, while the
 * comments and the application lists are opened from here through the screen context.
 */
import { Pressable, Text, View } from 'react-native';
import { CardActionButton } from '@/components/buttons/CardActionButton';
import { CardHeader } from '@/components/cards/CardHeader';
import { ReactionCounts } from '@/components/cards/ReactionCounts';
import { LinkedText } from '@/components/text/LinkedText';
import { ApplicationListTabIndex, openApplications } from '@/navigation/openers/openMatchOffer';
import type { ScreenContext } from '@/navigation/screen';
import type { MatchOfferRecord } from '@/store/matchOffers/offerModel';
import { styles } from '@/theme/theme';
import { formatDay } from '@/utils/dates';
import { thumbnail } from '@/utils/images';
import { MatchOfferFacts } from '../shared/MatchOfferFacts';
import { matchOfferMenuItems } from '../shared/matchOfferMenuItems';

/**
 * The screen context is passed as single props next to these two. The card gathers it up again as
 * `context`, so anything added here must be taken out by name there, or it ends up in the context.
 */
interface OwnMatchOfferCardProps extends ScreenContext {
  offer: MatchOfferRecord;
  onPress: () => unknown;
}

/** One of the team's own offers, with its comments and applications. A tap outside its buttons opens it. */
export function OwnMatchOfferCard({ offer, onPress, ...context }: OwnMatchOfferCardProps) {
  const s = useStyles();
  const { id, user, createdAt, content } = offer;
  // Serves both the comment count and the comment button, so the two lead to the same screen.
  const openComments = () => context.navigator.push('matchOfferComments', { matchOfferId: id });
  // Takes a tab and returns the press handler, so calling it during render opens nothing yet. The
  // tab's name is turned into its index here: openList('APPROVED') gives a handler that opens the
  // list at ApplicationListTabIndex.APPROVED. The counts of applied and of unapproved teams both
  // lead to the UNAPPROVED tab. isHost is fixed to true because this card is for the team's own
  // offers.
  const openList = (tab: keyof typeof ApplicationListTabIndex) => () =>
    openApplications(context, id, { tab: ApplicationListTabIndex[tab], isHost: true });
  return (
    // The card holds other buttons, so for screen readers only the title opens it.
    <Pressable accessible={false} tabIndex={-1} style={s.card} onPress={onPress}>
      <CardHeader
        name={user.name}
        picture={user.profileImageUrl ? thumbnail(user.profileImageUrl) : undefined}
        menu={matchOfferMenuItems(context, offer)}
      >
        <Text style={s.date}>{formatDay(createdAt, '/')}</Text>
      </CardHeader>
      <View style={s.part}>
        <MatchOfferFacts offer={offer} onPress={onPress} />
        {content ? (
          <LinkedText numberOfLines={3} style={s.content}>
            {content}
          </LinkedText>
        ) : null}
      </View>
      <ReactionCounts
        items={[
          { of: 'comments', count: offer.commentsCount, onPress: openComments },
          {
            of: 'matchmaking.matchOffer.appliedTeamsCount',
            count: offer.appliedTeamsCount,
            onPress: openList('UNAPPROVED'),
          },
          {
            of: 'matchmaking.matchOffer.unapprovedTeamsCount',
            count: offer.unapprovedTeamsCount,
            onPress: openList('UNAPPROVED'),
          },
          {
            of: 'matchmaking.matchOffer.approvedTeamsCount',
            count: offer.approvedTeamsCount,
            onPress: openList('APPROVED'),
          },
        ]}
      />
      <View style={s.buttons}>
        <CardActionButton icon="comment" text="comment" onPress={openComments} />
      </View>
    </Pressable>
  );
}

/**
 * The colors come in as an argument, so these styles are a hook that has to be called while the
 * card renders.
 */
const useStyles = styles((colors) => ({
  card: {
    marginVertical: 4,
    borderLeftWidth: 8,
    borderLeftColor: colors.matchOfferColor,
    backgroundColor: colors.content,
  },
  date: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
  part: { gap: 12, paddingHorizontal: 16, paddingTop: 16 },
  content: { fontSize: 15, lineHeight: 21 },
  buttons: { flexDirection: 'row', paddingLeft: 16, borderTopWidth: 1, borderTopColor: colors.divider },
}));
