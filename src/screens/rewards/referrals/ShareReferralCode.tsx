/*
 * Shows the current team's code with ways to copy it, share it, or go on to the programme's rules
 * and the referred teams. The code and the team's name come from currentTeam, the promotional text
 * and the picture from referralProgram, which is fetched on first focus. Neither waits for the
 * other, so the code can be copied while the programme is loading or after it has failed, when a
 * notice with a retry stands above it.
 */
import { setStringAsync } from 'expo-clipboard';
import { Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { showSnackbar } from '@/components/feedback/snackbar';
import { Form, Section } from '@/components/layout/Form';
import { Row } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import { Present } from '@/img/scenes/rewards';
import { useOnFirstFocus } from '@/navigation/focus';
import type { Screen } from '@/navigation/screen';
import { onPressShareReferralCode } from '@/screens/shared/sharing/share';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';

/** The team's own code, to be given to other teams. */
export const ShareReferralCode: Screen = ({ actions, navigator }) => {
  const s = useStyles();
  useOnFirstFocus(actions.fetchReferralProgram);
  // The data is used before loaded is true: descriptionText.split runs on every render, so the
  // store's initial programme must already hold strings.
  const { loaded, error, data: program } = useStore(({ referralProgram }) => referralProgram);
  const { name = '', referralCode = '' } = useStore(({ currentTeam }) => currentTeam);
  // A rejected clipboard write is turned into false, so it ends in the same error message as a
  // write that reports failure, and the press leaves no unhandled rejection behind.
  async function copy() {
    const isCopied = await setStringAsync(referralCode).catch(() => false);
    showSnackbar(isCopied ? 'copiedReferralCodeMessage' : 'errorOccurred');
  }
  // Until the programme's text has loaded, the code goes by itself.
  const share = () => onPressShareReferralCode({ name, referralCode }, program.shareText || 'ReferralCode');
  return (
    <Form>
      {!!error && <LoadFailedNotice error={error} onRetry={actions.fetchReferralProgram} />}
      <View style={s.promotion}>
        {loaded && program.isActive && (
          <View style={s.picture}>
            <Present />
          </View>
        )}
        <Text style={s.headline}>{program.promotionalText}</Text>
        <Text style={s.subtitle}>{program.descriptionText.split('\n')[0]}</Text>
      </View>
      <Section menu title="myReferralCode">
        <Row onPress={copy}>
          <Text numberOfLines={1} adjustsFontSizeToFit style={s.code}>
            {referralCode}
          </Text>
          <Text style={s.copy}>{t('copy')}</Text>
        </Row>
      </Section>
      <View style={s.buttons}>
        <Button text="shareReferralCodeButton" onPress={share} />
        <Button
          text="teamReferralProgramSpecButton"
          type="flat"
          onPress={() => navigator.push('teamReferralProgramSpec')}
        />
        <Button text="referralList" type="flat" onPress={() => navigator.push('referralList')} />
      </View>
    </Form>
  );
};

const useStyles = styles((colors) => ({
  promotion: { alignItems: 'center', gap: 12, paddingTop: 24, paddingHorizontal: 24 },
  picture: { width: 140 },
  headline: { fontSize: 20, lineHeight: 28, textAlign: 'center', color: colors.primaryText },
  subtitle: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.secondaryText },
  code: { flex: 1, fontSize: 18, fontWeight: '600', color: colors.primaryText },
  copy: { fontSize: 15, color: colors.mainText },
  buttons: { paddingTop: 24, paddingHorizontal: 16 },
}));
