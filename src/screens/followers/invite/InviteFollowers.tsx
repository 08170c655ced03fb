/*
 * Builds the page that presents the benefits of followers, with the invitation channels and
 * suggested people below. The suggestions are queried once at the top and passed down, because
 * their loading state decides when the lower part appears and their rows decide where the list
 * stands in it. On this page the welcome slides and the team settings open as modals over it.
 */
import { Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { Form } from '@/components/layout/Form';
import { ScrollView } from '@/components/layout/ScrollView';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import { FollowerMessages, Supporters, VideosAndScores } from '@/img/scenes/followers';
import { useWelcome } from '@/navigation/focus';
import { useIsLate, useIsOpening } from '@/navigation/latePlaces';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { openPage } from '@/platform/openPage';
import { type Suggestions, useSuggestions } from '@/screens/shared/followers/useSuggestions';
import { styles } from '@/theme/theme';
import { FollowerSuggestList } from '../FollowerSuggestList';
import { FollowerInviteOptions } from './FollowerInviteOptions';

/** Explains what followers bring, and offers every way to invite them. */
export const InviteFollowers: Screen = (props) => {
  const { navigator } = props;
  const suggestions = useSuggestions();
  // While this holds, only the benefits are shown. The lower part mounts afterwards, so its own
  // hooks start with the state the suggestions have by then.
  const isOpening = useIsOpening(suggestions.loading);
  useWelcome('WELCOME_INVITE_FOLLOWER', () => navigator.showModal('inviteFollowerWelcomeSlide'));
  useTopBar({
    onPressSettings: () => navigator.showModal('teamInfo'),
  });
  return (
    <Form>
      <FollowerBenefitDescription />
      {!isOpening && <Invitations {...props} suggestions={suggestions} />}
    </Form>
  );
};

/**
 * Suggestions are taken out of the props here, so that the rest can be passed on as plain screen
 * props.
 */
function Invitations({ suggestions, ...props }: ScreenProps & { suggestions: Suggestions }) {
  const s = useStyles();
  const { navigator } = props;
  // Picks one of two places for the same list: above the channels, or below the last button, where
  // its arrival doesn't push down what the user may be about to press.
  const areLate = useIsLate(suggestions.rows.length > 0);
  const suggested = <FollowerSuggestList {...props} query={suggestions} />;
  return (
    <>
      {!areLate && suggested}
      <View style={s.options}>
        <FollowerInviteOptions isShowTitle {...props} />
      </View>
      <Button type="flat" text="fenwixSpec" onPress={() => openPage(appConfig.FenwixLPURL)} />
      <Button type="flat" text="followerList" onPress={() => navigator.push('followers')} />
      <Button type="flat" text="fenwix" onPress={() => openPage(appConfig.FenwixURL)} />
      {areLate && suggested}
    </>
  );
}

/**
 * The text key also serves as the React key, so each entry needs a different one.
 */
const benefits = [
  { text: 'followerBenefitDescription.ContentText.0', Picture: VideosAndScores },
  { text: 'followerBenefitDescription.ContentText.1', Picture: FollowerMessages },
  { text: 'followerBenefitDescription.ContentText.2', Picture: Supporters },
] as const;
/**
 * Width and gap are shared by the styles and the snapping. Cards start every 256 + 12 = 268 units,
 * and the scroll view stops at multiples of that; a width changed only in the styles would make it
 * stop in the middle of cards.
 */
const CARD_WIDTH = 256;
const CARD_GAP = 12;

function FollowerBenefitDescription() {
  const s = useStyles();
  return (
    <>
      <Text role="heading" style={s.title}>
        {t('followerBenefitDescription.Title')}
      </Text>
      <Text style={s.text}>{t('followerBenefitDescription.Text')}</Text>
      <ScrollView
        horizontal
        tabIndex={0} // nothing in it takes the focus, and the arrow keys scroll it
        snapToInterval={CARD_WIDTH + CARD_GAP}
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={s.cards}
      >
        {benefits.map(({ text, Picture }) => (
          <View key={text} style={s.card}>
            <Picture />
            <Text style={s.caption}>{t(text)}</Text>
          </View>
        ))}
      </ScrollView>
    </>
  );
}

/**
 * The row of cards has its padding on the content, not on the scroll view, so cards can slide out
 * to the screen's edge.
 */
const useStyles = styles((colors) => ({
  title: { margin: 16, marginBottom: 8, fontSize: 20, lineHeight: 27, fontWeight: '700', color: colors.primaryText },
  text: { marginHorizontal: 16, fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  cards: { gap: CARD_GAP, paddingHorizontal: 16, paddingTop: 16 },
  card: { width: CARD_WIDTH, padding: 12, gap: 4, borderRadius: 8, backgroundColor: colors.content },
  caption: { fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'center', color: colors.primaryText },
  options: { padding: 16 },
}));
