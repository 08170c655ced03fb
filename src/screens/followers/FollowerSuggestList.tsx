/*
 * Shows the first suggestions as a section with a heading, and defines the row that the full list
 * uses too. A row can be opened, added as a follower, or swiped to be rejected. The section
 * disappears when there is nothing to suggest, but a failed load keeps it in place with a notice
 * to retry.
 */
import { Platform, StyleSheet, useWindowDimensions, View } from 'react-native';
import { HeadingLink } from '@/components/buttons/HeadingLink';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { useLateContent } from '@/components/layout/lateContent';
import { SwipeRow } from '@/components/rows/SwipeRow';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { ListHeading } from '@/screens/shared/followers/ListHeading';
import type { FollowerCandidate } from '@/screens/shared/followers/people';
import { SmallButton } from '@/screens/shared/followers/SmallButton';
import { useBusy } from '@/screens/shared/followers/useBusy';
import type { Suggestions } from '@/screens/shared/followers/useSuggestions';
import { styles } from '@/theme/theme';
import { FollowerListItem } from './FollowerListItem';

/**
 * With 3 suggestions all are shown and there is no link to more; with 4 the first three are shown
 * and the link appears.
 */
const SHOWN_ROWS = 3;

/** The first few suggested followers. Without any it shows nothing. */
export function FollowerSuggestList({ query, ...context }: ScreenContext & { query: Suggestions }) {
  const { rows, error, loading, refetch } = query;
  const hasFailed = !!error && !loading;
  // As a hook, this has to run before the early return below. It gets the number of rows really
  // shown: 2 for two suggestions, 3 for six.
  useLateContent(Math.min(rows.length, SHOWN_ROWS));
  if (!rows.length && !hasFailed) return null;
  return (
    <>
      <ListHeading title={t('followerSuggest.title')}>
        {rows.length > SHOWN_ROWS && (
          <HeadingLink
            text="followerCandidateSeeMore"
            of="followerSuggest.title"
            onPress={() => context.navigator.push('suggestedFollowerAllList')}
          />
        )}
      </ListHeading>
      {hasFailed && <LoadFailedNotice error={error} onRetry={refetch} />}
      {rows.slice(0, SHOWN_ROWS).map((follower) => (
        <SuggestionRow key={follower.id} follower={follower} {...context} />
      ))}
    </>
  );
}

/** The picture and the gaps. Where a large text leaves the name too little room, the button stands below. */
const PERSON_MARGINS = 68;

/** Give it the follower's id as its `key`, so that a recycled row doesn't keep another's spinner. */
export function SuggestionRow({ follower, actions, navigator }: ScreenContext & { follower: FollowerCandidate }) {
  const s = useStyles();
  // The font scale sets the least width of the person: 68 + 75 = 143 at a scale of 1, and 68 + 150
  // = 218 at 2. When that and the button no longer fit side by side, the row wraps.
  const { fontScale } = useWindowDimensions();
  // One busy state covers both adding and rejecting, and `open` does nothing while it is set, so a
  // person isn't opened while an answer about them is under way.
  const [isBusy, run] = useBusy();
  const open = () => !isBusy && navigator.push('followerCandidateDetail', { followerCandidate: follower });
  return (
    <View style={s.divided}>
      <SwipeRow name="remove" of={follower.name} onPress={() => run(() => actions.rejectSuggestedFollower(follower))}>
        <View style={s.row}>
          <View style={[s.person, { minWidth: PERSON_MARGINS + 75 * fontScale }]}>
            <FollowerListItem follower={follower} onPress={open} />
          </View>
          <View style={s.button}>
            <SmallButton
              text="followerSuggest.makeFollowerButton"
              about={follower.name}
              busy={isBusy}
              onPress={() => run(() => actions.createFollowers([follower]))}
            />
          </View>
        </View>
      </SwipeRow>
    </View>
  );
}

/**
 * `flexWrap` lets the button move to a second line, where `flex-end` keeps it at the end of the
 * row.
 */
const useStyles = styles((colors) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    alignItems: 'center',
    paddingRight: Platform.OS === 'web' ? 8 : 16, // in browsers the button to remove follows
    backgroundColor: colors.content,
  },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.divider },
  person: { flex: 1, marginRight: -8 },
  button: { marginVertical: 6 },
}));
