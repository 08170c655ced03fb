/*
 * Shows the settings menu to users with a team and embeds the welcome screen for everyone else.
 * The rows read their values straight from the store, so they follow a change of team, role or
 * notifications while the menu is open. On the first focus the teams are refreshed in the
 * background, and the menu shows what is already stored until then.
 */
import { Text } from 'react-native';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { Form, Section } from '@/components/layout/Form';
import { ActionRow, LinkRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import { Embedded } from '@/navigation/Embedded';
import { useOnFirstFocus } from '@/navigation/focus';
import { useIsLate } from '@/navigation/latePlaces';
import type { Screen } from '@/navigation/screen';
import { appVersion } from '@/platform/device';
import { useStore } from '@/store/kit/hooks';
import { isAdministrator } from '@/store/shared/selectors';
import { styles } from '@/theme/theme';
import { afterPaint } from '@/utils/afterPaint';

const version = `Version ${appVersion}`; // read ahead: its package takes a while to load

/** The menu of the user's and the team's settings. */
export const Settings: Screen = (screen) => {
  // Selects a boolean instead of the list, so that only gaining the first team or losing the last
  // one switches between menu and welcome screen.
  const hasTeams = useStore(({ myTeams }) => myTeams.data.length > 0);
  return hasTeams ? <Rows {...screen} /> : <Embedded component="Welcome" {...screen} />;
};

/**
 * Separate from `Settings` so that its hooks, above all the refresh of the teams, run only when
 * there is a team.
 */
const Rows: Screen = ({ actions, navigator }) => {
  const s = useStyles();
  useOnFirstFocus(() => afterPaint(actions.refreshMyTeams)); // the menu needn't wait for it
  const user = useStore(({ auth }) => auth.user?.name);
  const team = useStore(({ currentTeam }) => currentTeam.name);
  const isAdmin = useStore(isAdministrator);
  // One channel is enough: the row reads "on" with push off and email on, and "off" only when both
  // are off.
  const isNotified = useStore(({ notificationSetting: { allPush, allEmail } }) => allPush || allEmail);
  // The data counts only once it is loaded; until then the referral row is treated as not
  // available.
  const canRefer = useStore(({ referralProgram: { loaded, data } }) => loaded && !!data.isActive);
  const isReferralLate = useIsLate(canRefer); // it would push the other rows away, so it waits for the next visit
  // An undefined name means that the current team isn't known yet; an empty name would still show
  // the menu. The return stands after all the hooks, because React needs them called in the same
  // order on every render.
  if (team === undefined) return <LoadingSpinner />;

  return (
    <Form>
      {canRefer && !isReferralLate && (
        <Section>
          <LinkRow icon="redeem" label="referApp" onPress={() => navigator.push('shareReferralCode')} />
        </Section>
      )}
      <Section menu>
        <LinkRow label="accountSettings" value={user} onPress={() => navigator.push('accountSettings')} />
        <LinkRow label="teamSettings" value={team} onPress={() => navigator.push('teamSettings')} />
        <LinkRow
          label="teamNotifications"
          value={t(isNotified ? 'on' : 'off')}
          onPress={() => navigator.push('teamNotifications')}
        />
        {isAdmin && <LinkRow label="receiveReferralCode" onPress={() => navigator.push('receiveReferralCode')} />}
        <LinkRow label="aboutApp" onPress={() => navigator.push('aboutApp')} />
        <LinkRow label="support" onPress={() => navigator.showModal('support')} />
      </Section>
      <Section menu>
        <ActionRow label="logout" onPress={() => actions.logout()} />
      </Section>
      <Text style={s.version}>{version}</Text>
    </Form>
  );
};

const useStyles = styles((colors) => ({
  version: { marginTop: 16, textAlign: 'center', fontSize: 13, color: colors.secondaryText },
}));
