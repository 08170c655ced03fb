/*
 * Lets the user choose whether recommended match offers arrive by push or email, and up to which
 * distance. Each of the three settings goes through one hook that merges the server's value with
 * what the user is just choosing, so the controls react before the request ends. The team-wide
 * push and email switches stand above these settings: with one of them off, its switch here is off
 * and disabled.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { SwitchField } from '@/components/fields/SwitchRow';
import { Section } from '@/components/layout/Form';
import { ValueRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { DistanceSlider } from '@/screens/shared/teamInfo/DistanceSlider';
import { isSettedPlaceId } from '@/sports/team';
import { only, useAppStore, useField, useStore } from '@/store/kit/hooks';
import type { NotificationType } from '@/store/notifications/notificationSetting';
import { styles } from '@/theme/theme';

type Context = Pick<ScreenContext, 'actions' | 'navigator'>;

const MAX_DISTANCE_KM = 100;

/** The settings section for recommended match offers. */
export function MatchOfferNotifications(context: Context) {
  const s = useStyles();
  const team = useStore((state) => state.currentTeam);
  const { allPush, allEmail, loaded, error } = useStore(({ notificationSetting }) =>
    only(notificationSetting, 'allPush', 'allEmail', 'loaded', 'error'),
  );
  const push = useSetting<boolean>('MatchOfferRecommendedPush', false);
  const email = useSetting<boolean>('MatchOfferRecommendedEmail', false);
  const distance = useSetting<number>('MatchOfferRecommendedDistance', 0);
  // Until the settings are loaded there are no values to show, so the notice takes the place of
  // all the controls and offers to fetch them again.
  if (!loaded) {
    return (
      <Section title="matchmaking.notification.title">
        <LoadFailedNotice error={error} onRetry={context.actions.fetchNotificationSetting} />
      </Section>
    );
  }

  // Combined for display only. The stored choice isn't changed when `allPush` is off, so it shows
  // again as soon as `allPush` is back on.
  const isPushOn = allPush && push.value;
  const isEmailOn = allEmail && email.value;
  // The distance matters only if at least one channel delivers, so the slider is disabled when
  // both are off.
  const isNotified = isPushOn || isEmailOn;
  const hasPlace = isSettedPlaceId(team);
  const notSet = t('matchmaking.filter.teamLocationNotSetName');
  return (
    <Section
      title="matchmaking.notification.title"
      note={{ text: t('matchmaking.notification.description', { city: team.city || notSet }) }}
    >
      <SwitchField label="pushNotification" value={isPushOn} disabled={!allPush} onChange={push.save} />
      <SwitchField label="emailNotification" value={isEmailOn} disabled={!allEmail} onChange={email.save} />
      <ValueRow label="matchmaking.notification.distance" value={hasPlace ? `0 ~ ${distance.value} km` : notSet} />
      <View style={s.slider}>
        <DistanceSlider
          navigator={context.navigator}
          name={t('matchmaking.notification.distance')}
          max={MAX_DISTANCE_KM}
          value={distance.value}
          disabled={!isNotified}
          onChange={distance.preview}
          onRelease={distance.save}
        />
      </View>
    </Section>
  );
}

/** A setting's value: the user's choice while it is being made and saved, otherwise what the server has. */
function useSetting<Value extends boolean | number>(type: NotificationType, fallback: Value) {
  // `stored` is undefined as long as the server has no entry of this type; then the fallback is
  // shown and the update is sent without an id.
  const { actions, getState } = useAppStore();
  const stored = useStore(({ notificationSetting: { data } }) => data.find((it) => it.notificationType === type));
  // Kept in the store and not in the component, so a choice that is still being saved survives
  // leaving the page.
  const [chosen, choose] = useField<{ value: Value } | undefined>(`notificationSetting.chosen.${type}`);
  const [preview, setPreview] = useState<Value>(); // a drag that the page's end interrupts chooses nothing
  // The most recent source wins. With 20 on the server, a drag to 35 shows the preview 35; after
  // release `chosen` holds 35 until the update is through, and then the stored value counts. `??`
  // is needed because `false` and 0 are real choices that `||` would skip.
  return {
    value: preview ?? chosen?.value ?? (stored?.value as Value | undefined) ?? fallback,
    preview: setPreview,
    async save(value: Value) {
      setPreview(undefined);
      // A new object for each save, so that its identity tells this save from a later one, even
      // with the same value.
      const sent = { value };
      choose(sent);
      await actions.updateNotificationSetting(type, value, stored?.id);
      // If the user chose again during the request, `chosen` holds the newer object and must stay.
      // Clearing it here would make the control jump back to the server's value while the second
      // save is still running.
      if (getState().notificationSetting.chosen[type] === sent) choose(undefined);
    },
  };
}

const useStyles = styles((colors) => ({
  slider: { paddingHorizontal: 16, paddingBottom: 8, backgroundColor: colors.content },
}));
