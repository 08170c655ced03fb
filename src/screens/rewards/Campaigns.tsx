/*
 * Shows the ads from the store in a scrolling column, and below them a banner that leads to the
 * `shareReferralCode` screen. The cases are tested in a fixed order: a spinner while the ads load,
 * then a full-page error or empty text if there is neither an ad nor a running programme, and
 * otherwise the list. An ad failure therefore takes the whole page only when nothing else can be
 * shown; beside other content it shrinks to a notice with the same retry.
 */
import { Pressable, Text, useWindowDimensions, View } from 'react-native';
import { Empty } from '@/components/feedback/Empty';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { Icon } from '@/components/icons/Icon';
import { ScrollView } from '@/components/layout/ScrollView';
import { t } from '@/i18n/t';
import { Present } from '@/img/scenes/rewards';
import type { Screen } from '@/navigation/screen';
import { displayName } from '@/platform/device';
import { adSizes, CampaignsMediumRectangle } from '@/screens/shared/ads/adViews';
import { useStore } from '@/store/kit/hooks';
import { column } from '@/theme/layoutMetrics';
import { styles, useTheme } from '@/theme/theme';
import { formatSeasonDate } from '@/utils/dates';

/** The ad server's campaigns, followed by the referral programme while it runs. */
export const Campaigns: Screen = ({ actions, navigator }) => {
  const s = useStyles();
  const { loading, error, data } = useStore(({ ads }) => ads);
  // `loaded` is tested before `data` is read, so the banner stays away until the programme is
  // known.
  const hasProgram = useStore(({ referralProgram }) => referralProgram.loaded && referralProgram.data.isActive);
  // `decisions` or its list can be absent. An empty list then lets the length test and the `map`
  // below work unchanged.
  const campaigns = data.decisions?.campaignsMediumRectangle ?? [];
  const retry = () => actions.fetchAds();

  if (loading) return <LoadingSpinner />;
  // A running programme is enough to skip this branch: with no ads and an error, the page shows
  // the notice and the banner.
  if (!hasProgram && !campaigns.length)
    return error ? (
      <ErrorView error={error} buttonText="retry" handleOnPress={retry} />
    ) : (
      <Empty title="campaigns.empty" />
    );
  return (
    <ScrollView style={s.page} contentContainerStyle={s.content}>
      {!!error && <LoadFailedNotice error={error} onRetry={retry} />}
      {campaigns.map((ad, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the same ad can fill two placements
        <CampaignsMediumRectangle key={index} ad={ad} />
      ))}
      {hasProgram && <ReferralProgramBanner onPress={() => navigator.push('shareReferralCode')} />}
    </ScrollView>
  );
};

/** At least as tall as the campaigns above it; a long text makes it taller. */
function ReferralProgramBanner({ onPress }: { onPress: () => void }) {
  const s = useStyles();
  const { mainColor } = useTheme();
  // Read without a check of `loaded`, because `Campaigns` renders this banner only after making
  // that check.
  const program = useStore(({ referralProgram }) => referralProgram.data);
  const { width, height } = adSizes.mediumRectangle;
  // Scales the ad's proportions to the width of the column. For an ad of 300 by 250, a column 360
  // wide gives 360 × 250 / 300 = 300.
  const minHeight = (Math.min(useWindowDimensions().width, column.maxWidth) * height) / width;
  return (
    <Pressable role="button" style={[s.banner, { minHeight }]} onPress={onPress}>
      <View style={s.brand}>
        <Icon name="KolvaneLogo" size={32} color={mainColor} />
        <Text style={s.title}>{displayName}</Text>
      </View>
      <Text style={[s.title, s.promotion]}>{program.promotionalText}</Text>
      <View style={s.picture}>
        <Present />
      </View>
      <Text style={s.period}>{t('campaigns.period') + formatSeasonDate(program)}</Text>
    </Pressable>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { ...column, gap: 8, paddingBottom: 16 },
  banner: { alignItems: 'center', justifyContent: 'space-between', backgroundColor: colors.content },
  brand: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 16 },
  title: { fontSize: 24, lineHeight: 32, fontWeight: '700', color: colors.primaryText },
  promotion: { paddingHorizontal: 25, textAlign: 'center' },
  picture: { width: 224, marginVertical: 8 },
  period: {
    alignSelf: 'stretch',
    paddingVertical: 4,
    fontSize: 16,
    fontWeight: '700',
    textAlign: 'center',
    color: 'rgba(0, 0, 0, 0.87)',
    backgroundColor: colors.referral.footer,
  },
}));
