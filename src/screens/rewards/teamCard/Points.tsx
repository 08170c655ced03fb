/*
 * Shows the balance and expiry from the store's teamCard, with dashes where there is no value, and
 * lets the user fetch the card again. The store carries the whole exchange: its loading flag turns
 * the button and holds back a second fetch, and its error tells how the fetch ended.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, Platform, Text, View } from 'react-native';
import { getErrorMessage } from '@/api/errors';
import { IconButton } from '@/components/buttons/IconButton';
import { NumberCounter } from '@/components/charts/NumberCounter';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { formatDay } from '@/utils/dates';

/** The card's points and their expiry, with the button that reloads the card. */
export function Points() {
  const s = useStyles();
  const { primaryText } = useTheme();
  const { actions, getState } = useAppStore();
  const { data: card, loading } = useStore(({ teamCard }) => teamCard);
  async function refresh() {
    // Reads the flag at the moment of the tap; the value from the last render could be out of date
    // when two taps come close together.
    if (getState().teamCard.loading) return;
    await actions.fetchTeamCard();
    // Must be read after the await and from fresh state, since it is this fetch's outcome that
    // decides on the message.
    const { error } = getState().teamCard;
    if (error) showSnackbar('teamCard.refetchFail', { detail: getErrorMessage(error) });
  }
  return (
    <View style={s.block}>
      <Text style={s.label}>{t('teamCard.remainPoints')}</Text>
      <View style={s.points}>
        {card ? (
          <NumberCounter fromValue={card.points} toValue={card.points} fontSize={40} color={primaryText} />
        ) : (
          <Text style={s.none}>--</Text>
        )}
        <Text style={s.label}>pt</Text>
      </View>
      <Text
        style={s.expiry}
      >{`${t('teamCard.expiresDate')}: ${card?.expiresAt ? formatDay(card.expiresAt, '/') : '--'}`}</Text>
      <View style={s.refresh}>
        <RefreshButton isTurning={!!loading} onPress={refresh} />
      </View>
    </View>
  );
}

function RefreshButton({ isTurning, onPress }: { isTurning: boolean; onPress: () => void }) {
  // The initializer runs once, so renders during a turn keep the same animated value and its
  // progress.
  const [turn] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (!isTurning) return;
    // The web has no native animation driver, so the turning runs in JavaScript there.
    const useNativeDriver = Platform.OS !== 'web';
    const loop = Animated.loop(
      Animated.timing(turn, { toValue: 1, duration: 2000, easing: Easing.linear, useNativeDriver }),
    );
    loop.start();
    // Stops the loop when loading ends or the button unmounts.
    return () => loop.stop();
  }, [isTurning, turn]);
  // The range spans 720 degrees, so a pass of 2000 ms makes two full turns. Both ends look alike,
  // which lets the loop restart without a visible jump.
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['-360deg', '360deg'] });
  return (
    <Animated.View style={{ transform: [{ rotate }] }}>
      <IconButton icon="refresh" size={20} name={t('label.refresh')} onPress={onPress} />
    </Animated.View>
  );
}

const useStyles = styles((colors) => ({
  block: { alignItems: 'center', gap: 4, padding: 16, backgroundColor: colors.content },
  label: { fontSize: 15, color: colors.primaryText },
  points: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  none: { fontSize: 40, color: colors.primaryText },
  expiry: { fontSize: 13, color: colors.secondaryText },
  refresh: { position: 'absolute', top: 4, right: 4 },
}));
