/*
 * Two hints for teams in Japan, both of which can be closed. Each asks the store whether it is due
 * and renders nothing when it is not. Closing calls an action, and the banner stays until the
 * store's answer changes.
 */
import { View } from 'react-native';
import { Banner } from '@/components/Banner';
import { IconButton } from '@/components/IconButton';
import { t } from '@/i18n/t';
import type { Walker } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';
import { isJPTeam } from '@/store/shared/selectors';
import { legible } from '@/theme/contrast';
import { useTheme } from '@/theme/theme';

/** Forecasts exist only for Japan. */
export function WeatherHint({ actions }: Walker) {
  // This flag has to be set for the hint to show, while the one for match offers has to be unset.
  const isShown = useStore((state) => state.weatherGuide && isJPTeam(state));
  if (!isShown) return null;
  return <Banner icon="Sunny" text="weatherGuideText" onClose={actions.setShownWeatherGuide} />;
}

/** Suggests finding opponents through match offers. */
export function OfferHint({ actions, navigator }: Walker) {
  const { attentionBannerColor } = useTheme();
  const isShown = useStore((state) => !state.opponents.matchOfferAttentionBarHidden && isJPTeam(state));
  if (!isShown) return null;
  // The whole banner opens the introduction, so the close button is laid over its right edge as a
  // separate target. Its colour is chosen to stand out against the theme's banner colour.
  return (
    <View>
      <Banner
        icon="handshake"
        text="matchmaking.opponentAttentionBar"
        onPress={() => navigator.showModal('matchOfferIntroduction')}
      />
      <View style={{ position: 'absolute', right: 4, top: 0, bottom: 0, justifyContent: 'center' }}>
        <IconButton
          icon="close"
          name={t('label.close')}
          color={legible('#ffffff', attentionBannerColor)}
          onPress={actions.setShownMatchOfferAttentionBar}
        />
      </View>
    </View>
  );
}
