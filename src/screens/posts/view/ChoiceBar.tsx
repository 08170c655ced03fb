/*
 * Draws one choice of a poll as a check mark beside a bar whose filled part shows its share of
 * votes. The check mark can be pressed only where voting is allowed, while the bar opens the
 * respondents in both cases. Whether the choice is the user's own comes from the store, and
 * everything else from the post and choice passed in.
 */
import { Pressable, Text, View } from 'react-native';
import type { PostChoice, PostRecord } from '@/api/records';
import { Icon } from '@/components/icons/Icon';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { readableIconColor } from '@/theme/contrast';
import { styles, useTheme } from '@/theme/theme';
import { choiceDate, hasVoteOf, useHasEnded } from '../choices';
import { openRespondents, vote } from './postActions';

interface ChoiceBarProps extends ScreenContext {
  post: PostRecord;
  choice: PostChoice;
  /**
   * Position in post.choices, handed on when the bar is pressed. A caller that shows only some of
   * the choices has to keep these positions intact.
   */
  index: number;
  /** The poll's highest vote count. */
  most: number;
  /**
   * False leaves a plain mark without a checkbox. A poll that has ended keeps its checkbox, but
   * disabled.
   */
  canVote: boolean;
}

/** A choice with the user's checkbox and a bar that opens its voters. */
export function ChoiceBar({ post, choice, index, most, canVote, ...context }: ChoiceBarProps) {
  const s = useStyles();
  const colors = useTheme();
  const isMine = useStore(({ auth }) => hasVoteOf(choice, auth.user?.id));
  const isOver = useHasEnded(post);
  // The first choice decides for the whole poll whether labels are titles or dates.
  const isText = post.choices[0]?.choiceType.String === 'text';
  const label = isText ? choice.title.String : choiceDate(choice, 'MM/DD (dd)');
  // Sets the filled width as a percentage of the highest count: 3 votes with a highest count of 4
  // fill 75%. When nobody has voted, the divisor becomes 1, so the width is 0% and not NaN.
  const { length } = choice.votes;
  // Built once for both branches below, so the mark looks the same with and without the checkbox
  // around it.
  const mark = (
    <View style={[s.mark, isMine && s.mine]}>
      <Icon
        name="check"
        color={isMine ? colors.selectedChoice : readableIconColor(colors.unselectedChoice, colors.content)}
      />
    </View>
  );
  return (
    <View style={s.row}>
      {canVote ? (
        <Pressable
          role="checkbox"
          aria-checked={isMine}
          accessibilityLabel={label}
          disabled={isOver}
          hitSlop={4}
          onPress={() => vote(context, post, choice)}
        >
          {mark}
        </Pressable>
      ) : (
        mark
      )}
      <Pressable role="button" style={s.bar} onPress={() => openRespondents(context, post, index)}>
        <View style={[s.votes, { width: `${(100 * length) / (most || 1)}%` }]} />
        <Text numberOfLines={2} style={s.label}>
          {label}
        </Text>
        <Text style={s.count}>{length}</Text>
      </Pressable>
    </View>
  );
}

/**
 * The votes layer is positioned absolutely and rendered first, so it takes no room in the row and
 * the label and count are drawn over it.
 */
const useStyles = styles((colors) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  mark: {
    width: 40,
    height: 40,
    borderRadius: 20,
    borderWidth: 2,
    borderColor: colors.unselectedChoiceBorder,
    backgroundColor: colors.unselectedChoiceBackground,
    alignItems: 'center',
    justifyContent: 'center',
  },
  mine: { borderColor: 'transparent', backgroundColor: colors.selectedChoiceBackground },
  bar: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderWidth: 1,
    borderColor: colors.pollBarBorder,
    backgroundColor: colors.pollBarBackground,
  },
  votes: { position: 'absolute', left: 0, top: 0, bottom: 0, backgroundColor: colors.pollBar },
  label: { flex: 1, minWidth: 0, fontSize: 14, lineHeight: 19, color: colors.primaryText },
  count: { minWidth: 30, fontSize: 14, lineHeight: 19, textAlign: 'right', color: colors.primaryText },
}));
