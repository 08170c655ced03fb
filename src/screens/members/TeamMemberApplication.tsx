import { View } from 'react-native';
import { confirm, snackbar } from '@/components/ask';
import { Button } from '@/components/Button';
import { ErrorView } from '@/components/ErrorView';
import { Form, Section } from '@/components/Form';
import { Spinner } from '@/components/Spinner';
import { t } from '@/i18n/t';
import type { Screen } from '@/screens/kit/screen';
import { useOwnRecord } from '@/screens/kit/useOwnRecord';
import { useSave } from '@/screens/kit/useSave';
import type { RootState } from '@/store/kit/types';
import { useAppStore, useStore } from '@/store/kit/use';
import { isAdministrator } from '@/store/shared/selectors';
import { subjectForUser } from '@/store/teams/heldMember';
import { EmailRow } from './EmailRow';
import { ProfileHead } from './ProfileHead';

/** An application to join the team, by the route's `applicationId` or the applicant's `userId`. */
export const TeamMemberApplication: Screen<{ applicationId: number } | { userId: number }> = ({
  actions,
  navigator,
  route,
}) => {
  const isAdmin = useStore(isAdministrator);
  const { data, loading, loaded, error } = useStore((state) => state.teamMemberApplication);
  const load = () =>
    'userId' in route
      ? actions.fetchTeamMemberApplicationByUserId(route.userId)
      : actions.fetchTeamMemberApplication(route.applicationId);
  const subject = 'userId' in route ? subjectForUser(route.userId, data) : route.applicationId;
  const isOwn = useOwnRecord('teamMemberApplication', subject, { load });

  if (isOwn && error && !loaded)
    return <ErrorView error={error} buttonText="retry" handleOnPress={load} category="error" navigator={navigator} />;
  if (!isOwn || loading || !loaded) return <Spinner />;
  return (
    <Form>
      <ProfileHead person={data} />
      <Section menu>
        <EmailRow address={data.userEmail} />
      </Section>
      {isAdmin && <AnswerButtons application={data} />}
    </Form>
  );
};

function AnswerButtons({ application }: { application: RootState['teamMemberApplication']['data'] }) {
  const { actions } = useAppStore();
  const { userName } = application;
  const approval = useSave({
    keys: ['teamMemberApplication'],
    send: () => actions.approveTeamMemberApplication(application),
    onSaved: () => snackbar(t('approvedApplication', { userName })),
  });
  const refusal = useSave({
    keys: ['teamMemberApplication'],
    send: () => actions.disapproveTeamMemberApplication(application),
    onSaved: () => snackbar(t('disapprovedApplication', { userName })),
  });
  const isBusy = approval.isSaving || refusal.isSaving;
  return (
    <View style={{ gap: 16, paddingTop: 32 }}>
      <Button
        text="approve"
        busy={approval.isSaving}
        disabled={isBusy}
        onPress={() => confirm(t('approveApplicationConfirmation', { userName }), approval.save)}
      />
      <Button
        text="disapprove"
        type="secondary"
        busy={refusal.isSaving}
        disabled={isBusy}
        onPress={() => confirm(t('disapproveApplicationConfirmation', { userName }), refusal.save)}
      />
    </View>
  );
}
