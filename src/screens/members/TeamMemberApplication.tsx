/*
 * Shows who has applied to join and lets an administrator approve or refuse. The application is
 * loaded by its own id or by the applicant's user id into the store's single
 * `teamMemberApplication` record. The screen draws it once that record is loaded and belongs to
 * this route. `AnswerButtons` then turns each answer into a question, a request and a message.
 */
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ProfileHead } from '@/components/cards/ProfileHead';
import { confirm } from '@/components/dialogs/dialogs';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { avatarURL } from '@/components/icons/Avatar';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useSave } from '@/navigation/useSave';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { subjectForUser } from '@/store/shared/loadedMember';
import { isAdministrator } from '@/store/shared/selectors';
import { EmailRow } from './EmailRow';

/** An application to join the team, by the route's `applicationId` or the applicant's `userId`. */
export const TeamMemberApplication: Screen<{ applicationId: number } | { userId: number }> = ({
  actions,
  navigator,
  route,
}) => {
  const isAdmin = useStore(isAdministrator);
  const { data, loaded, error } = useStore((state) => state.teamMemberApplication);
  // The key that the route carries picks the request. The first load, and the retry after an
  // error, both go through here.
  const load = () =>
    'userId' in route
      ? actions.fetchTeamMemberApplicationByUserId(route.userId)
      : actions.fetchTeamMemberApplication(route.applicationId);
  // With a `userId` the application's id isn't known yet, so the subject is derived from the user
  // and the loaded data.
  const subject = 'userId' in route ? subjectForUser(route.userId, data) : route.applicationId;
  const isOwn = useOwnRecord('teamMemberApplication', subject, { load });

  // Has to come before the spinner: after a failed first load `loaded` is still false, and the
  // spinner would hide the error and its retry. `isOwn` keeps back an error left by another
  // application.
  if (isOwn && error && !loaded)
    return <ErrorView error={error} buttonText="retry" handleOnPress={load} category="error" navigator={navigator} />;
  if (!isOwn || !loaded) return <LoadingSpinner />;
  return (
    <Form>
      <ProfileHead name={data.userName} picture={avatarURL(data.userProfileImage)} />
      <Section menu>
        <EmailRow address={data.userEmail} />
      </Section>
      {isAdmin && <AnswerButtons application={data} />}
    </Form>
  );
};

/**
 * Gets the application as a prop and the actions from the store, so it is mounted just for
 * administrators and its two saves are set up for them alone.
 */
function AnswerButtons({ application }: { application: RootState['teamMemberApplication']['data'] }) {
  const { actions } = useAppStore();
  const { userName } = application;
  // Approval and refusal are separate saves, since each has its own request and message, but both
  // name the same store key.
  const approval = useSave({
    keys: ['teamMemberApplication'],
    send: () => actions.approveTeamMemberApplication(application),
    savedMessage: t('approvedApplication', { userName }),
  });
  const refusal = useSave({
    keys: ['teamMemberApplication'],
    send: () => actions.disapproveTeamMemberApplication(application),
    savedMessage: t('disapprovedApplication', { userName }),
  });
  // Both buttons hand `save` to the dialog and don't call it themselves, so a press alone sends
  // nothing. The applicant's name is put into the question as well as into the message afterwards.
  return (
    <View style={{ gap: 16, paddingTop: 32 }}>
      <Button
        text="approve"
        onPress={() => confirm(t('approveApplicationConfirmation', { userName }), approval.save)}
      />
      <Button
        text="disapprove"
        type="secondary"
        onPress={() => confirm(t('disapproveApplicationConfirmation', { userName }), refusal.save)}
      />
    </View>
  );
}
