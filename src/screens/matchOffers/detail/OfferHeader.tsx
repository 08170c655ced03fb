/*
 * Shows the top block of an offer's page: the sport chip, then a small calendar box beside the
 * date line, the title and the host line. The two date displays follow different conditions. The
 * box needs a start, while the date line is content with a start or an end and otherwise says that
 * the date is still to be decided.
 */
import dayjs from 'dayjs';
import { Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { formatMatchOfferDate, type MatchOfferRecord } from '@/store/matchOffers/offerModel';
import { styles } from '@/theme/theme';
import { formatDay } from '@/utils/dates';
import { SportChip } from '../shared/SportChip';

/**
 * Naming just the fields in use lets a caller pass less than a full record. `allDay` is not read
 * here directly, but the offer goes on to formatMatchOfferDate as it is.
 */
type HeaderFields = 'team' | 'user' | 'title' | 'eventStartsAt' | 'eventEndsAt' | 'allDay' | 'createdAt';

/** An offer's sport, date and title, and who made it. */
export function OfferHeader({ offer }: { offer: Pick<MatchOfferRecord, HeaderFields> }) {
  const s = useStyles();
  // An offer with only an end gets a date line but no calendar box. With a start on 3 May, the box
  // shows the short month name above the 3, followed by the translated day suffix.
  const { eventStartsAt: startsAt, eventEndsAt: endsAt } = offer;
  return (
    <View style={s.header}>
      <SportChip {...offer.team} />
      <View style={s.line}>
        {startsAt && (
          <View aria-hidden style={s.day}>
            <Text style={s.month}>{dayjs(startsAt).format('MMM')}</Text>
            <Text style={s.dayOfMonth}>{dayjs(startsAt).format('D') + t('day')}</Text>
          </View>
        )}
        <View style={s.texts}>
          <Text style={s.date}>
            {startsAt || endsAt ? formatMatchOfferDate(offer) : t('matchmaking.matchOffer.dateTbd')}
          </Text>
          <Text role="heading" style={s.title}>
            {offer.title}
          </Text>
          <Text style={s.host}>
            {t('matchmaking.matchOffer.hostInfo', { user: offer.user.name, date: formatDay(offer.createdAt, '/') })}
          </Text>
        </View>
      </View>
    </View>
  );
}

const useStyles = styles((colors) => ({
  header: { gap: 12, padding: 16, backgroundColor: colors.content },
  line: { flexDirection: 'row', gap: 16 },
  day: {
    alignSelf: 'flex-start',
    alignItems: 'center',
    minWidth: 56,
    paddingVertical: 6,
    paddingHorizontal: 8,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: colors.divider,
  },
  month: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
  dayOfMonth: { fontSize: 20, lineHeight: 26, fontWeight: '700', color: colors.primaryText },
  texts: { flex: 1, gap: 4 },
  date: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  title: { fontSize: 20, lineHeight: 27, fontWeight: '700', color: colors.primaryText },
  host: { fontSize: 13, lineHeight: 18, color: colors.hintText },
}));
