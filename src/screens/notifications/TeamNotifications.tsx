/*
 * Binds the two main switches to the notification settings in the store and sends each change
 * through an action. The match offer settings follow only for a team that isJPTeam accepts. A demo
 * team gets an empty form.
 */
import { SwitchRow } from '@/components/fields/SwitchRow';
import { Form, Note, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { isJPTeam } from '@/store/shared/selectors';
import { MatchOfferNotifications } from './MatchOfferNotifications';

/**
 * Each key becomes a line of its own with a bullet, below the description in the same note.
 */
const examples = ['teamNotificationsItem1', 'teamNotificationsItem2', 'teamNotificationsItem3'] as const;

/** How the current team may reach the user. Every change is saved at once. */
export const TeamNotifications: Screen = ({ actions, navigator }) => {
  const team = useStore((state) => state.currentTeam);
  const isJapanese = useStore(isJPTeam);
  const isLoading = useStore(({ notificationSetting }) => notificationSetting.loading);
  // The form stays busy until the team has an id and the settings have loaded, so no switch is
  // changed for a team that is not there yet.
  return (
    <Form busy={!team.id || isLoading}>
      {team.teamType !== 'demo' && (
        <>
          <Section title={{ text: t('teamNotificationsTitle', { teamName: team.name ?? '' }) }}>
            <SwitchRow
              model="notificationSetting.allPush"
              label="pushNotificationAll"
              onChanged={(on) => actions.updatePushNotification(on)}
            />
            <SwitchRow
              model="notificationSetting.allEmail"
              label="emailNotificationAll"
              onChanged={actions.updateEmailNotification}
            />
          </Section>
          <Note>{[t('teamNotificationsDescription'), ...examples.map((key) => `• ${t(key)}`)].join('\n')}</Note>
          {isJapanese && <MatchOfferNotifications actions={actions} navigator={navigator} />}
        </>
      )}
    </Form>
  );
};
