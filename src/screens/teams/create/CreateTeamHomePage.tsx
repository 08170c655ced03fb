/*
 * Shows the switch that makes the team public, with the reasons for doing so, as step 4 of 5, and
 * writes the team to the server on NEXT. `advance` checks the name and, while the sport could
 * still be another, asks for confirmation before it hands over to `save`. `save` moves on to the
 * next step without waiting for the reply, then either marks the form as kept or puts the error on
 * it.
 */
import { useContext } from 'react';
import { Text, View } from 'react-native';
import { isPassing } from '@/api/errors';
import { confirm } from '@/components/dialogs/dialogs';
import { showFailure } from '@/components/feedback/showFailure';
import { showSnackbar } from '@/components/feedback/snackbar';
import { Form, Note, Section } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import { BulletList } from '@/components/text/SpecView';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { isOtherSport } from '@/sports/sports';
import { type WriteFailure, withFailureHandler } from '@/store/kit/failures';
import { styles } from '@/theme/theme';
import { PublicSwitch } from '../PublicSwitch';
import { isSportFinal, isTeamCreated, useCreatedTeam, wizardKeys } from './useCreatedTeam';

/** The last step with input. Its NEXT creates the team, or saves it if it exists already. */
export const CreateTeamHomePage: Screen = (props) => {
  const { actions, navigator, getState } = props;
  const s = useStyles();
  useCreatedTeam();

  const { isStepInView, keepSaved, setRefusal } = useContext(FormHostContext)!;

  const save = async () => {
    const { sportId } = getState().team.data;
    const report = (failure: WriteFailure) => {
      // While one of the steps is in view, this saves what they hold by then.
      const retry = () => (isStepInView() ? advance(sportId) : failure.retry());
      // Only a passing error gets a retry button. With a step in view the retry goes through
      // `advance` again, so corrections made since the failure are checked and sent.
      showFailure(failure, isPassing(failure.error) ? { text: 'retry', run: retry } : undefined);
    };
    setRefusal(wizardKeys);
    // The write starts before the push, because the next step goes back as soon as it finds the
    // team neither being created nor created.
    const saving = withFailureHandler(report, isTeamCreated(getState()) ? actions.updateTeam : actions.createTeam);
    actions.filteringSport(''); // clears the sport search
    void navigator.push('createTeamInviteMembers');
    const outcome = await saving;
    if (outcome.ok)
      keepSaved(); // over the tabs, the new team has closed the steps
    else setRefusal(wizardKeys, outcome.error); // stands at the fields of the earlier steps
  };
  const advance = (confirmedSport?: number) => {
    const { name, sportId, sportName = '' } = getState().team.data;
    if (!name?.trim()) {
      showSnackbar('enterTeamName');
      return navigator.popToRoute('createTeamEnterName');
    }
    // An "other" sport can still be replaced in the profile, so it needs no question. A retry
    // passes the sport that was confirmed: if 28 was sent and is still chosen, it saves at once,
    // but if 6 has been chosen since, it asks again.
    if (isOtherSport(sportId) || sportId === confirmedSport || isSportFinal(getState())) return save();
    confirm(t('createTeamConfirmation', { sportName }), save);
  };
  useTopBar({ right: [{ text: 'nextNavButton' }], onPressAction: () => advance() });

  return (
    <>
      <PageHeader title="publicTeamHomePage" step={[4, 5]} />
      <Form>
        <Section>
          <PublicSwitch />
        </Section>
        <View style={s.about}>
          <Text style={s.text}>{t('publicTeamHomePageDescription')}</Text>
          <BulletList items={benefits.map((key) => t(key))} />
          <Text style={s.text}>{t('publicTeamHomePageFenwixDescription')}</Text>
        </View>
        <Note>{t('publicTeamHomePageNotes1')}</Note>
        <Note>{t('publicTeamHomePageNotes2')}</Note>
      </Form>
    </>
  );
};

const benefits = [
  'publicTeamHomePageMerit1',
  'publicTeamHomePageMerit2',
  'publicTeamHomePageMerit3',
  'publicTeamHomePageMerit4',
  'publicTeamHomePageMerit5',
] as const;

const useStyles = styles((colors) => ({
  about: { gap: 8, padding: 16 },
  text: { fontSize: 15, lineHeight: 22, color: colors.primaryText },
}));
