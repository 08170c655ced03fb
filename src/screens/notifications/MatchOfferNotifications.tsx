import { useState } from 'react';
import { Pressable, View } from 'react-native';
import type { TeamRecord } from '@/api/records';
import { confirm } from '@/components/dialogs/dialogs';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { Slider } from '@/components/fields/Slider';
import { SwitchField } from '@/components/fields/SwitchRow';
import { Section } from '@/components/layout/Form';
import { ValueRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { isSettedCity, isSettedPlaceId } from '@/sports/team';
import { only, useAppStore, useStore } from '@/store/kit/hooks';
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
  if (!loaded) {
    return (
      <Section title="matchmaking.notification.title">
        <LoadFailedNotice error={error} onRetry={context.actions.fetchNotificationSetting} />
      </Section>
    );
  }

  const isPushOn = allPush && push.value;
  const isEmailOn = allEmail && email.value;
  const isNotified = isPushOn || isEmailOn;
  const hasPlace = isSettedPlaceId(team);
  const notSet = t('matchmaking.filter.teamLocationNotSetName');
  const slider = (
    <Slider
      name={t('matchmaking.notification.distance')}
      min={1}
      max={hasPlace ? MAX_DISTANCE_KM : 1}
      value={distance.value}
      disabled={!hasPlace || !isNotified}
      onChange={distance.preview}
      onRelease={distance.save}
    />
  );
  return (
    <Section
      title="matchmaking.notification.title"
      note={{ text: t('matchmaking.notification.description', { city: team.city || notSet }) }}
    >
      <SwitchField label="pushNotification" value={isPushOn} disabled={!allPush} onChange={push.save} />
      <SwitchField label="emailNotification" value={isEmailOn} disabled={!allEmail} onChange={email.save} />
      <ValueRow label="matchmaking.notification.distance" value={hasPlace ? `0 ~ ${distance.value} km` : notSet} />
      <View style={s.slider}>
        {isNotified && !hasPlace ? (
          <Pressable
            role="button"
            aria-label={t('matchmaking.filter.teamLocationSetButton')}
            onPress={() => askForLocation(context, team as TeamRecord)}
          >
            {slider}
          </Pressable>
        ) : (
          slider
        )}
      </View>
    </Section>
  );
}

/** A setting's value: the user's choice while it is being made and saved, otherwise what the server has. */
function useSetting<Value extends boolean | number>(type: NotificationType, fallback: Value) {
  const { actions } = useAppStore();
  const stored = useStore(({ notificationSetting: { data } }) => data.find((it) => it.notificationType === type));
  const [draft, setDraft] = useState<{ value: Value }>();
  return {
    value: draft?.value ?? (stored?.value as Value | undefined) ?? fallback,
    preview: (value: Value) => setDraft({ value }),
    async save(value: Value) {
      const sent = { value };
      setDraft(sent);
      await actions.updateNotificationSetting(type, value, stored?.id);
      setDraft((latest) => (latest === sent ? undefined : latest));
    },
  };
}

/** Distances are measured from the team's place, which a city typed by hand doesn't give. */
function askForLocation({ actions, navigator }: Context, team: TeamRecord) {
  const editProfile = () => {
    void actions.fetchTeamLevelsIfNeeded();
    actions.selectTeam(team);
    return navigator.showModal('editTeamProfile');
  };
  const [title, message, yes] = isSettedCity(team)
    ? (['teamPlaceIdNotSetTitle', 'teamPlaceIdNotSetContent', 'teamLocationResetButton'] as const)
    : (['teamLocationNotSetTitle', 'teamLocationNotSetContent', 'teamLocationSetButton'] as const);
  confirm(t(`matchmaking.filter.${message}`), editProfile, {
    title: `matchmaking.filter.${title}`,
    yes: `matchmaking.filter.${yes}`,
  });
}

const useStyles = styles((colors) => ({
  slider: { paddingHorizontal: 16, paddingBottom: 8, backgroundColor: colors.content },
}));
