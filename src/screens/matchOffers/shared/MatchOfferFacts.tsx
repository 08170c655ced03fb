import { Text, View } from 'react-native';
import { StatusChip } from '@/components/feedback/StatusChip';
import { Icon, type IconName } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { formatEventDate } from '@/utils/eventDates';
import type { OfferSummary } from './records';

/** An offer's title, marked if it is closed, with its date and place. */
export function MatchOfferFacts({ offer }: { offer: OfferSummary }) {
  const s = useStyles();
  const { matchmaking } = useTheme();
  const { title, isOpen, eventStartsAt, eventEndsAt, allDay, location } = offer;
  return (
    <View style={s.facts}>
      {!isOpen && (
        <StatusChip text={t('matchmaking.matchOffer.statusClosed')} color={matchmaking.applyStatusClosedBackground} />
      )}
      <Text style={s.title}>{title}</Text>
      <Fact
        icon="schedule"
        text={formatEventDate({ startsAt: eventStartsAt, endsAt: eventEndsAt, allDay }) || t('tbd')}
      />
      <Fact icon="place" text={location?.id ? location.name : t('tbd')} />
    </View>
  );
}

function Fact({ icon, text }: { icon: IconName; text: string }) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  return (
    <View style={s.fact}>
      <Icon name={icon} size={18} color={secondaryText} />
      <Text numberOfLines={icon === 'place' ? 1 : 2} style={s.text}>
        {text}
      </Text>
    </View>
  );
}

const useStyles = styles((colors) => ({
  facts: { gap: 4 },
  title: { fontSize: 20, lineHeight: 27, color: colors.primaryText },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 24 },
  text: { flexShrink: 1, fontSize: 15, lineHeight: 21, color: colors.secondaryText },
}));
