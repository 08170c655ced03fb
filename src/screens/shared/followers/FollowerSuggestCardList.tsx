/*
 * Shows suggested followers as a horizontal strip, where each card can be opened, added or
 * rejected. FollowerSuggestCardList lets only administrators through to Cards, which takes the
 * rows from useSuggestions and decides whether there are enough of them. A last card leads either
 * to the full list or to the invitations. The cards change nothing themselves: they call store
 * actions, and the strip follows the rows.
 */
import { useLayoutEffect, useRef } from 'react';
import { Pressable, Text, View } from 'react-native';
import { HeadingLink } from '@/components/buttons/HeadingLink';
import { IconButton } from '@/components/buttons/IconButton';
import { Avatar } from '@/components/icons/Avatar';
import { Icon, type IconName } from '@/components/icons/Icon';
import { ScrollView } from '@/components/layout/ScrollView';
import { type TextKey, t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { isAdministrator } from '@/store/shared/selectors';
import { styles, useTheme } from '@/theme/theme';
import { ListHeading } from './ListHeading';
import { type FollowerCandidate, pictureOf } from './people';
import { SmallButton } from './SmallButton';
import { useBusy } from './useBusy';
import { useSuggestions } from './useSuggestions';

/**
 * With fewer suggestions than this the whole strip is left out, heading included.
 */
const MIN_CARDS = 2;
/**
 * With 21 suggestions, 20 cards and "See All" are shown. With exactly 20, all are shown and the
 * last card invites instead.
 */
const MAX_CARDS = 20;

type Context = Pick<ScreenContext, 'actions' | 'navigator'>;
type CardListProps = Context & {
  /**
   * Concerns only the link in the heading. The "See All" card at the end depends on the number of
   * suggestions alone.
   */
  isShowSeeAllButton?: boolean;
  /** Called when the suggestions arrive after the page has been shown, before they appear. */
  onLate?: () => void;
};

/** Suggested followers as a strip of cards, for administrators. `actions.refreshFollowerSuggestions` reloads it. */
export function FollowerSuggestCardList(props: CardListProps) {
  // The check is made outside Cards, so that its hooks, useSuggestions among them, don't run for
  // anyone else. Inside it they couldn't be skipped, as hooks must run in each render.
  return useStore(isAdministrator) ? <Cards {...props} /> : null;
}

function Cards({ isShowSeeAllButton, onLate, actions, navigator }: CardListProps) {
  const s = useStyles();
  const { rows } = useSuggestions();
  const isEmpty = rows.length < MIN_CARDS;
  // Starts with the state of the first render, so suggestions that are there from the beginning
  // don't count as late.
  const wasEmpty = useRef(isEmpty);
  // A layout effect runs before the screen is painted, so onLate can still prepare the page for
  // the added height.
  useLayoutEffect(() => {
    // Runs on the step from too few to enough: from 0 to 5 rows calls onLate once, from 5 to 6
    // doesn't. If the rows drop to 1 and rise again, it is called again.
    if (wasEmpty.current && !isEmpty) onLate?.();
    wasEmpty.current = isEmpty;
  }, [isEmpty, onLate]);
  // Has to stay below the hooks, or their number would differ between renders.
  if (isEmpty) return null;
  const hasMore = rows.length > MAX_CARDS;
  const seeAll = () => navigator.showModal('suggestedFollowerAllList');
  return (
    <View>
      <ListHeading title={t('followerSuggest.title')}>
        {isShowSeeAllButton && hasMore && (
          <HeadingLink text="followerCandidateSeeAll" of="followerSuggest.title" onPress={seeAll} />
        )}
      </ListHeading>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={s.strip}>
        {rows.slice(0, MAX_CARDS).map((follower) => (
          <FollowerCardItem key={follower.id} follower={follower} actions={actions} navigator={navigator} />
        ))}
        {hasMore ? (
          <EndCard icon="arrow-forward" button="seeAll" onPress={seeAll} />
        ) : (
          <EndCard
            icon="add_follower"
            text="inviteOptionsRecommendMessage"
            button="invite"
            onPress={() => navigator.showModal('inviteOptions')}
          />
        )}
      </ScrollView>
    </View>
  );
}

function FollowerCardItem({ follower, actions, navigator }: Context & { follower: FollowerCandidate }) {
  const s = useStyles();
  // Adding and rejecting share one `run`. While it is busy the card can't be opened.
  const [isBusy, run] = useBusy();
  return (
    <View style={s.card}>
      <Pressable
        accessibilityRole="button"
        disabled={isBusy}
        style={s.body}
        onPress={() => navigator.push('followerCandidateDetail', { followerCandidate: follower })}
      >
        <Avatar size={56} picture={pictureOf(follower)} />
        <Text numberOfLines={1} style={s.name}>
          {follower.name}
        </Text>
        <Text numberOfLines={2} style={s.label}>
          {follower.label}
        </Text>
      </Pressable>
      <SmallButton
        text="followerSuggest.makeFollowerButton"
        about={follower.name}
        busy={isBusy}
        onPress={() => run(() => actions.createFollowers([follower]))}
      />
      <View style={s.close}>
        <IconButton
          icon="close"
          size={18}
          name={`${t('remove')}: ${follower.name}`}
          onPress={() => run(() => actions.rejectSuggestedFollower(follower))}
        />
      </View>
    </View>
  );
}

/**
 * The last card of the strip. Its body and its button do the same, so the body is only a larger
 * area to tap: it is hidden from screen readers and skipped by the Tab key, which would otherwise
 * meet the same action twice.
 */
function EndCard({
  icon,
  text,
  button,
  onPress,
}: {
  icon: IconName;
  /**
   * The "See All" card goes without a text.
   */
  text?: TextKey;
  button: TextKey;
  onPress: () => void;
}) {
  const s = useStyles();
  const { mainColor } = useTheme();
  return (
    <View style={s.card}>
      <Pressable accessible={false} tabIndex={-1} style={s.body} onPress={onPress}>
        <View style={s.circle}>
          <Icon name={icon} size={28} color={mainColor} />
        </View>
        {text && <Text style={s.label}>{t(text)}</Text>}
      </Pressable>
      <SmallButton text={button} onPress={onPress} />
    </View>
  );
}

/**
 * The card's body grows, which keeps the buttons of all cards at the bottom whatever the length of
 * the label. `close` is positioned absolutely and takes no room from the body. The circle is as
 * large as the 56-point avatars, and its radius of 28 is half of that, which makes it round.
 */
const useStyles = styles((colors) => ({
  strip: { gap: 8, paddingHorizontal: 16, paddingBottom: 8 },
  card: {
    width: 189,
    minHeight: 180,
    alignItems: 'center',
    padding: 12,
    borderRadius: 8,
    backgroundColor: colors.content,
  },
  body: { flexGrow: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center', gap: 4, paddingBottom: 8 },
  name: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  label: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: colors.secondaryText },
  close: { position: 'absolute', top: 0, right: 0 },
  circle: {
    width: 56,
    height: 56,
    borderRadius: 28,
    borderWidth: 1,
    borderColor: colors.mainColor,
    alignItems: 'center',
    justifyContent: 'center',
  },
}));
