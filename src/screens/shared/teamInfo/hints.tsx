/*
 * Two banners that can be dismissed, each drawn only for Japanese teams and while its flag in the
 * store allows it. Closing one calls an action, and the banner goes once the store's flag has
 * changed.
 */
import { View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { InformationBanner } from '@/components/feedback/InformationBanner';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { isJPTeam } from '@/store/shared/selectors';
import { readableTextColor } from '@/theme/contrast';
import { useTheme } from '@/theme/theme';

/** Forecasts exist only for Japan. */
export function WeatherHint({ actions }: ScreenContext) {
  // Shown while `weatherGuide` is set, whereas the flag of `OfferHint` below hides its banner when
  // set.
  const isShown = useStore((state) => state.weatherGuide && isJPTeam(state));
  if (!isShown) return null;
  return <InformationBanner icon="Sunny" text="weatherGuideText" onClose={actions.setShownWeatherGuide} />;
}

/** Suggests finding opponents through match offers. */
export function OfferHint({ actions, navigator }: ScreenContext) {
  // The close button lies on top of the banner, so its icon colour is worked out against this
  // background to stay readable.
  const { attentionBannerColor } = useTheme();
  // A flag that isn't set yet counts as not hidden, so the banner shows until it is closed.
  const isShown = useStore((state) => !state.opponents.matchOfferAttentionBarHidden && isJPTeam(state));
  if (!isShown) return null;
  return (
    <View>
      <InformationBanner
        icon="handshake"
        text="matchmaking.opponentAttentionBar"
        onPress={() => navigator.showModal('matchOfferIntroduction')}
      />
      <View style={{ position: 'absolute', right: 4, top: 0, bottom: 0, justifyContent: 'center' }}>
        <IconButton
          icon="close"
          name={t('label.close')}
          color={readableTextColor('#ffffff', attentionBannerColor)}
          onPress={actions.setShownMatchOfferAttentionBar}
        />
      </View>
    </View>
  );
}
