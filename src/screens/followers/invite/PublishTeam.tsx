/*
 * Explains what a public team is and makes the team public after a confirmation. Confirming
 * changes the team type in the store, waits for the update and then closes the form. Declining, or
 * the close and cancel buttons, leave the type untouched.
 */
import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/components/buttons/Button';
import { IconButton } from '@/components/buttons/IconButton';
import { confirm } from '@/components/dialogs/dialogs';
import { ScrollView } from '@/components/layout/ScrollView';
import { t } from '@/i18n/t';
import { PublicTeam } from '@/img/scenes/followers';
import type { Screen } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTeamForm } from '@/screens/shared/teamInfo/useTeamForm';
import { styles } from '@/theme/theme';

/** Offers to make a private team public, so that it has a page to invite followers to. */
export const PublishTeam: Screen = ({ actions, navigator }) => {
  const s = useStyles();
  const { top, bottom } = useSafeAreaInsets();
  const form = useOwnForm(['team', 'files']);
  useTeamForm();
  // Runs only from the confirmation's yes button. The cover goes up before the first change, so
  // the form shows that it is saving during the whole request.
  async function publish() {
    form.setCover('saving');
    // Must come before updateTeam, which gets no argument and so has to find the new type in the
    // store.
    actions.change('team.data.teamType', 'public');
    await actions.updateTeam();
    // Waits for the form to be in view, since the user may be elsewhere when the reply arrives.
    form.whenInView(form.close);
  }
  const askToPublish = () =>
    confirm(t('publishTeam.confirmationContent'), publish, {
      title: 'publishTeam.confirmationTitle',
      yes: 'publishTeam.confirmationOK',
      no: 'publishTeam.confirmationCancel',
    });
  return (
    <View style={[s.page, { paddingTop: top, paddingBottom: bottom }]}>
      <IconButton icon="close" size={20} name={t('label.close')} onPress={navigator.dismissModal} />
      <ScrollView contentContainerStyle={s.content}>
        <Text role="heading" style={s.title}>
          {t('publishTeam.title')}
        </Text>
        <Text style={s.message}>{t('publishTeam.message')}</Text>
        <View style={s.picture}>
          <PublicTeam />
        </View>
        <Button text="publishTeam.publish" onPress={askToPublish} />
        <Button type="flat" text="publishTeam.cancelPublish" onPress={navigator.dismissModal} />
      </ScrollView>
    </View>
  );
};

/**
 * The automatic vertical margins take up the spare height, which centres the picture between the
 * message and the buttons; flexGrow on the content provides that height on tall screens.
 */
const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.publishTeam.background },
  content: { flexGrow: 1, alignItems: 'center', paddingHorizontal: 24, paddingTop: 8, paddingBottom: 8 },
  title: { fontSize: 24, lineHeight: 32, fontWeight: '700', textAlign: 'center', color: colors.primaryText },
  message: {
    maxWidth: 420,
    marginTop: 12,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: colors.primaryText,
  },
  picture: { width: '100%', maxWidth: 320, marginVertical: 'auto', paddingVertical: 8 },
}));
