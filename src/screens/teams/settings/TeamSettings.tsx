/*
 * Shows the settings menu of the current team and lets its administrators delete it. The rows are
 * constant data: MenuRows asks their isFor and value functions about the current team, so a change
 * of role, type or sport changes the menu. Deleting runs through useSave like other saves, but
 * only after the user has confirmed it.
 */
import type { TeamRecord } from '@/api/records';
import { confirm } from '@/components/dialogs/dialogs';
import { Form, Note, Section } from '@/components/layout/Form';
import { ActionRow } from '@/components/rows/Row';
import { t, translateDynamic } from '@/i18n/t';
import { useOnFirstFocus } from '@/navigation/focus';
import type { Screen } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useSave } from '@/navigation/useSave';
import { sportFamily } from '@/sports/families';
import { useStore } from '@/store/kit/hooks';
import { isAdministrator } from '@/store/shared/selectors';
import { type MenuRow, MenuRows } from './MenuRows';

/** The menu of the current team's settings. */
export const TeamSettings: Screen = ({ actions, navigator, getState }) => {
  useOnFirstFocus(actions.refreshMyTeams); // its counts come with the team's record
  const hasTeam = useStore(({ currentTeam }) => !!currentTeam.id);
  const isAdmin = useStore(isAdministrator);
  // A deletion in the form of a save: its error is kept under team.error, and it doesn't close the
  // screen itself.
  const { save: remove } = useSave({
    keys: ['team.error'],
    // Reads the current team when the request is sent, not when the screen was rendered.
    send: () => actions.deleteTeam(getState().currentTeam as TeamRecord),
    closes: 'never',
  });
  useOwnForm(['team.error'], { isIdle: true });
  const confirmDelete = () => confirm(t('deleteTeamConfirmation'), remove, { danger: true });
  return (
    <Form busy={!hasTeam}>
      <MenuRows rows={rows} navigator={navigator} />
      <MenuRows rows={[information]} navigator={navigator} />
      <Note>{t('informationDescription')}</Note>
      {isAdmin && (
        <Section menu>
          <ActionRow danger label="deleteTeam" onPress={confirmDelete} />
        </Section>
      )}
    </Form>
  );
};

/**
 * The selector expects a state, so the team is wrapped in an object that has just the part it
 * needs.
 */
const isAdministratorOf = (currentTeam: TeamRecord) => isAdministrator({ currentTeam });
/**
 * Demo teams lack the rows for the public setting and the chat rooms, even for their
 * administrators.
 */
const isAdministratorOfRealTeam = (team: TeamRecord) => isAdministratorOf(team) && team.teamType !== 'demo';

const rows: readonly MenuRow[] = [
  {
    label: 'teamProfile.title',
    value: ({ name }) => name,
    // Needs a parameter with the route, which a plain route name can't carry.
    open: (navigator, { id }) => navigator.push('matchmakingTeamProfile', { teamId: id }),
  },
  { label: 'teamId', value: ({ id }) => id },
  {
    label: 'members',
    value: ({ membersCount }) => membersCount,
    open: 'members',
  },
  {
    label: 'memberApplications',
    value: ({ applicationsCount }) => applicationsCount.Int64,
    isFor: isAdministratorOf,
    open: 'teamMemberApplications',
  },
  {
    label: 'followers',
    value: ({ followersCount }) => followersCount,
    open: 'followers',
  },
  {
    label: 'followerCandidates',
    // Both kinds wait on the same screen, so 2 applications and 3 invitations show as 5.
    value: ({ followerApplicationsCount, followerInvitationsCount }) =>
      followerApplicationsCount + followerInvitationsCount,
    isFor: isAdministratorOf,
    open: 'followerCandidates',
  },
  { label: 'reminderSetting', open: 'reminderSetting' },
  {
    label: 'publicSetting',
    value: ({ teamType }) => translateDynamic(teamType),
    isFor: isAdministratorOfRealTeam,
    open: 'teamInfo',
  },
  {
    label: 'manageChatRoom',
    value: ({ manageChatRoom }) => translateDynamic(manageChatRoom),
    isFor: isAdministratorOfRealTeam,
    open: 'chatSettings',
  },
  {
    label: 'stats',
    // Only for sports that are played in innings, as the row opens the baseball settings.
    isFor: (team) => sportFamily(team).hasInnings,
    open: 'baseballSettings',
  },
];
/**
 * Kept out of `rows` so that it gets a section of its own, with its description right below.
 */
const information: MenuRow = { label: 'information', open: 'information' };
