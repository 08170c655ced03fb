/*
 * Puts together the point card's screen: the card, its points, links to stores and terms, and the
 * dialog that comes before issuing. A tap on CardFace sets isOpenTermsModal in the store, the
 * dialog opens from that flag, and agreeing clears it and sends createTeamCard. CardFace and
 * Points are handed no card from here; they read teamCard themselves, so a fetch reaches them
 * through the store.
 */
import { Pressable, Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { TermsModal } from '@/components/dialogs/TermsModal';
import { Form } from '@/components/layout/Form';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import { useOnFocus, useWelcome } from '@/navigation/focus';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { openPage } from '@/platform/openPage';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { CardFace } from './CardFace';
import { Points } from './Points';

const urls = appConfig.teamCardURLs;
/**
 * The name also serves as the React key in the list below, so it must be unique.
 */
const stores = [
  { name: 'PEMDO SPORTS', url: urls.pemdoStores, color: '#14418f' },
  { name: 'Sandrelt', url: urls.sandreltStores, color: '#2c6b3f' },
];

/** The team's point card for the partner's stores. */
export const TeamCard: Screen = ({ actions, navigator, getState }) => {
  const s = useStyles();
  const isOpenTermsModal = useStore(({ teamCard }) => teamCard.isOpenTermsModal);
  // The screen stays open after a save, so the new card can appear in place.
  const { save } = useSave({ keys: ['teamCard.isOpenTermsModal'], send: actions.createTeamCard, closes: 'never' });
  useWelcome('WELCOME_TEAM_CARD', () => navigator.showModal('teamCardWelcomeSlide'));
  // Runs on every focus, not just the first, so a load that failed is tried again on return. A
  // card that is loaded or on its way is not requested twice.
  useOnFocus(() => {
    const { loaded, loading } = getState().teamCard;
    if (!loaded && !loading) void actions.fetchTeamCard();
  });
  const closeTerms = () => actions.setIsOpenTeamCardTermsModal(false);
  // The flag works as a lock. The first tap clears it before the save begins, so a second finds it
  // false and returns, and one request goes out. Closing the dialog only after the save would let
  // both taps through.
  function agree() {
    if (!getState().teamCard.isOpenTermsModal) return; // a second tap while the dialog fades out
    closeTerms();
    void save();
  }
  return (
    <>
      <Form>
        <CardFace onIssue={() => actions.setIsOpenTeamCardTermsModal(true)} />
        <Points />
        <View style={s.finder}>
          <Text role="heading" style={s.heading}>
            {t('teamCard.findStores')}
          </Text>
          <Text style={s.hint}>{t('teamCard.cantUseOnlineStore')}</Text>
          <View style={s.stores}>
            {stores.map(({ name, url, color }) => (
              <Pressable key={name} role="link" style={s.store} onPress={() => openPage(url)}>
                <Text allowFontScaling={false} style={[s.storeName, { color }]}>
                  {name}
                </Text>
              </Pressable>
            ))}
          </View>
        </View>
        <Button type="flat" text="teamCard.findOtherStore" onPress={() => openPage(urls.otherStores)} />
        <Button type="flat" text="teamCard.intro" onPress={() => navigator.showModal('teamCardIntro')} />
        <Button type="flat" text="teamCard.terms" onPress={() => openPage(urls.terms)} />
      </Form>
      <TermsModal
        isOpen={isOpenTermsModal}
        termsUrl={urls.issueTerms}
        onPressCancel={closeTerms}
        onPressAgree={agree}
      />
    </>
  );
};

const useStyles = styles((colors) => ({
  finder: { gap: 4, padding: 16 },
  heading: { fontSize: 16, fontWeight: '600', color: colors.primaryText },
  hint: { fontSize: 12, color: colors.secondaryText },
  stores: { flexDirection: 'row', gap: 15, marginTop: 8 },
  store: {
    flex: 1,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
    backgroundColor: '#ffffff',
  },
  storeName: { fontSize: 17, fontWeight: '800', fontStyle: 'italic' },
}));
