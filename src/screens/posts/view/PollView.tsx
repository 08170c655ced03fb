/*
 * Shows a poll's closing time and its choices, both on a card and on the post's page. The presence
 * of onOpen tells the two apart: a card gets a few choices without voting and a link to the rest,
 * while the page gets all of them, votable, plus the control for adding one.
 */
import dayjs from 'dayjs';
import { Pressable, Text, View } from 'react-native';
import type { PostRecord } from '@/api/records';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { styles } from '@/theme/theme';
import { useTimeDependent } from '@/utils/useTimeDependent';
import { hasEnded } from '../choices';
import { AddChoice } from './AddChoice';
import { ChoiceBar } from './ChoiceBar';

interface PollViewProps extends ScreenContext {
  post: PostRecord;
  /** Given on a card, where voting is off: opens the post's page. */
  onOpen?: () => unknown;
}

/**
 * Further choices on a card are only counted: a poll with 5 shows 3 and a link that names the
 * other 2.
 */
const MAX_CARD_CHOICES = 3;

/** A poll's choices, with bars relative to the highest vote count. */
export function PollView({ post, onOpen, ...context }: PollViewProps) {
  const s = useStyles();
  const { choices, pollEndsAt } = post;
  // The text depends on the clock as well as on the post. It is worked out even for a poll without
  // an end, but rendered only if there is one.
  const end = useTimeDependent(() =>
    hasEnded(post) ? t('pollClosed') : `${t('pollsClose')}${dayjs(pollEndsAt).fromNow()}`,
  );
  // Cutting from the front keeps each index equal to the position in post.choices, which ChoiceBar
  // passes on.
  const shown = onOpen ? choices.slice(0, MAX_CARD_CHOICES) : choices;
  const further = choices.length - shown.length;
  // Taken over all choices, hidden ones included, so bars have the same scale on the card and on
  // the page. With votes of 3, 1, 0 and 6, the first bar is half full even on a card that hides
  // the fourth choice. An empty poll gives -Infinity, but then there is no bar to use it.
  const most = Math.max(...choices.map(({ votes }) => votes.length));
  return (
    <>
      <View style={s.poll}>
        {pollEndsAt && <Text style={s.end}>{end}</Text>}
        {shown.map((choice, index) => (
          <ChoiceBar key={choice.id.Int64} {...{ post, choice, index, most }} canVote={!onOpen} {...context} />
        ))}
        {further > 0 && (
          <Pressable role="button" style={s.further} onPress={onOpen}>
            <Text style={s.furtherText}>{`${t('more')}${further} ${t('choices')}`}</Text>
          </Pressable>
        )}
      </View>
      {!onOpen && <AddChoice post={post} {...context} />}
    </>
  );
}

const useStyles = styles((colors) => ({
  poll: { gap: 8, marginHorizontal: 16, marginBottom: 12 },
  end: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  further: {
    minHeight: 44,
    marginLeft: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.pollBarBorder,
  },
  furtherText: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
}));
