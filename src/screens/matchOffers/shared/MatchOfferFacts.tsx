/*
 * Shows the facts of an offer as a title with a row each for date and place, and a chip on top if
 * the offer is closed. Texts for date and place come from the offer model, so this code decides
 * only on layout and on whether the title can be pressed.
 */
import { Text, View } from 'react-native';
import { StatusChip } from '@/components/feedback/StatusChip';
import { Icon, type IconName } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import { formatMatchOfferDate, isClosed, locationName, type MatchOfferSummary } from '@/store/matchOffers/offerModel';
import { styles, useTheme } from '@/theme/theme';

interface MatchOfferFactsProps {
  /**
   * The summary is enough here, so lists can use these facts without loading the full offer.
   */
  offer: MatchOfferSummary;
  /** Makes the title a button, on a card that holds other buttons too. */
  onPress?: () => unknown;
}

/** An offer's title, marked if it is closed, with its date and place. */
export function MatchOfferFacts({ offer, onPress }: MatchOfferFactsProps) {
  const s = useStyles();
  const { matchmaking } = useTheme();
  return (
    <View style={s.facts}>
      {isClosed(offer) && (
        <StatusChip text={t('matchmaking.matchOffer.statusClosed')} color={matchmaking.applyStatusClosedBackground} />
      )}
      <Text numberOfLines={3} role={onPress && 'button'} style={s.title} onPress={onPress && (() => onPress())}>
        {offer.title}
      </Text>
      <Fact icon="schedule" text={formatMatchOfferDate(offer)} />
      <Fact icon="place" text={locationName(offer)} />
    </View>
  );
}

/**
 * A place gets at most two lines and any other fact three; longer text is cut off. The icon's name
 * decides, so a new kind of fact gets three.
 */
function Fact({ icon, text }: { icon: IconName; text: string }) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  return (
    <View style={s.fact}>
      <Icon name={icon} size={18} color={secondaryText} />
      <Text numberOfLines={icon === 'place' ? 2 : 3} style={s.text}>
        {text}
      </Text>
    </View>
  );
}

/**
 * The text may shrink, so that a long one wraps beside its icon instead of running out of the row.
 */
const useStyles = styles((colors) => ({
  facts: { gap: 4 },
  title: { fontSize: 20, lineHeight: 27, color: colors.primaryText },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 24 },
  text: { flexShrink: 1, fontSize: 15, lineHeight: 21, color: colors.secondaryText },
}));
