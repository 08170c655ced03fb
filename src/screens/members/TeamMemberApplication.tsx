import { useRef } from 'react';
import { View } from 'react-native';
import { messageOf } from '@/api/errors';
import { confirm, snackbar } from '@/components/ask';
import { Button } from '@/components/Button';
import { ErrorView } from '@/components/ErrorView';
import { Form, Section } from '@/components/Form';
import { Spinner } from '@/components/Spinner';
import { t } from '@/i18n/t';
import type { Screen } from '@/screens/kit/screen';
import { useStore, useTurnedTrue } from '@/store/kit/use';
import { EmailRow } from './EmailRow';
import { ProfileHead } from './ProfileHead';
import { isAdministrator } from './rights';

/** Somebody who would like to join the team. Administrators decide. */
export const TeamMemberApplication: Screen = ({ actions, navigator }) => {
  const isAdmin = useStore(isAdministrator);
  const application = useStore((state) => state.teamMemberApplication);
  const { data, loading, loaded, error, approving, disapproving } = application;
  const { userName, userEmail, userProfileImage } = data;

  /** The slice may still be busy with the one before. */
  const hasDecided = useRef(false);
  const decide = (answer: () => unknown) => {
    hasDecided.current = true;
    void answer();
  };
  const leave = (message: string) => {
    if (!hasDecided.current) return;
    snackbar(message);
    void navigator.pop();
  };
  useTurnedTrue(
    ({ teamMemberApplication }) => teamMemberApplication.approved,
    () => leave(t('approvedApplication', { userName })),
  );
  useTurnedTrue(
    ({ teamMemberApplication }) => teamMemberApplication.disapproved,
    () => leave(t('disapprovedApplication', { userName })),
  );
  useTurnedTrue(
    ({ teamMemberApplication }) => teamMemberApplication.loaded && teamMemberApplication.error,
    ({ teamMemberApplication }) => snackbar(messageOf(teamMemberApplication.error)),
  );

  if (error && !loaded) return <ErrorView error={error} category="error" navigator={navigator} />;
  if (loading || !loaded) return <Spinner />;
  const isBusy = approving || disapproving;
  return (
    <Form>
      <ProfileHead person={{ userName, userProfileImage }} />
      <Section menu>
        <EmailRow address={userEmail} />
      </Section>
      {isAdmin && (
        <View style={{ gap: 16, paddingTop: 32 }}>
          <Button
            text="approve"
            busy={approving}
            disabled={isBusy}
            onPress={() =>
              confirm(t('approveApplicationConfirmation', { userName }), () =>
                decide(actions.approveTeamMemberApplication),
              )
            }
          />
          <Button
            text="disapprove"
            type="secondary"
            busy={disapproving}
            disabled={isBusy}
            onPress={() =>
              confirm(t('disapproveApplicationConfirmation', { userName }), () =>
                decide(actions.disapproveTeamMemberApplication),
              )
            }
          />
        </View>
      )}
    </Form>
  );
};
