/*
 * Greets a user who has no team yet. It shows one of three things, checked in this order: a
 * spinner once a team has arrived, a button to check on a pending application, or the choice
 * between creating a team and searching for one. Checking fetches the user's teams again, and an
 * acceptance shows itself by a team turning up there, which switches the screen to the spinner.
 */
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { getErrorMessage } from '@/api/errors';
import { Button } from '@/components/buttons/Button';
import { Card } from '@/components/cards/Card';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { showSnackbar } from '@/components/feedback/snackbar';
import { ScrollView } from '@/components/layout/ScrollView';
import { type TextKey, t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { column } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';

/** The user has asked to join a team, which hasn't answered yet. */
const isApplying = ({ auth, teamMemberApplication: { data } }: RootState) =>
  !!data.teamId && data.userId === auth.user?.id;

/** The home of a user without a team: create or search for one, or check on their application. */
export const Welcome: Screen = ({ actions, navigator, getState }) => {
  // Holds only for an application by the signed-in user; one left in the store by another account
  // doesn't count.
  const isWaiting = useStore(isApplying);
  const hasTeams = useStore(({ myTeams }) => myTeams.data.length > 0);
  // Keeps the check button busy while the teams are being fetched.
  const isAsking = useStore(({ myTeams }) => !!myTeams.loading);
  const check = async () => {
    actions.change('teamMemberApplication.notConfirmed', false); // so that the same answer is told again
    // Both changes come before the fetch, so they are in place when its answer arrives.
    actions.change('teamMemberApplication.from', 'applicationConfirm');
    await actions.fetchMyTeams();
    // Read afresh after the wait, because values from the render would be those from before the
    // fetch.
    const { error } = getState().myTeams;
    if (error) showSnackbar(getErrorMessage(error));
  };
  const create = () => void navigator.push('addTeam');
  const search = () => void navigator.push('teams');
  if (hasTeams) return <LoadingSpinner />; // one of them is about to become the current one
  if (isWaiting)
    return (
      <Invitation title="checkTeamMemberApplication" texts={['checkTeamMemberApplicationDescription']}>
        <Button text="check" busy={isAsking} onPress={check} />
      </Invitation>
    );
  return (
    <Invitation title="createOrSearchTeam" texts={['createTeamDescription', 'searchTeamsDescription']}>
      <Button text="create" onPress={create} />
      <Button text="search" type="secondary" onPress={search} />
    </Invitation>
  );
};

interface InvitationProps {
  title: TextKey;
  /**
   * Each key also serves as the React key of its paragraph, so the same text must not be given
   * twice.
   */
  texts: readonly TextKey[];
  children: ReactNode;
}

/**
 * The card shared by both states: a title, its paragraphs, and below them the buttons passed as
 * children.
 */
function Invitation({ title, texts, children }: InvitationProps) {
  const s = useStyles();
  return (
    <ScrollView style={s.page} contentContainerStyle={column}>
      <Card title={title}>
        <View style={s.content}>
          {texts.map((text) => (
            <Text key={text} style={s.text}>
              {t(text)}
            </Text>
          ))}
          {children}
        </View>
      </Card>
    </ScrollView>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { gap: 16, paddingHorizontal: 16, paddingBottom: 24 },
  text: { fontSize: 15, lineHeight: 22, color: colors.secondaryText },
}));
