/*
 * Shows how many members have and haven't voted in a poll, as two tiles that open the matching
 * lists.
 */
import { View } from 'react-native';
import type { PostRecord } from '@/api/records';
import type { ScreenContext } from '@/navigation/screen';
import { CountTiles } from '@/screens/shared/respondents/CountTiles';
import { styles } from '@/theme/theme';
import { openNonvoters, openRespondents } from './postActions';

/** The numbers of voters and non-voters; each opens its list. */
export function Voters({ post, ...context }: { post: PostRecord } & ScreenContext) {
  const s = useStyles();
  // Has to be in the same order as the items below, since a tile reports only its index: 0 opens
  // the voters and 1 the non-voters.
  const open = [openRespondents, openNonvoters];
  return (
    <View style={s.box}>
      <CountTiles
        items={[
          { of: 'voters', count: post.votersCount },
          { of: 'nonvoters', count: post.nonvotersCount },
        ]}
        onPress={(i) => open[i]?.(context, post)}
      />
    </View>
  );
}

const useStyles = styles((colors) => ({
  box: { borderRadius: 8, overflow: 'hidden', backgroundColor: colors.content },
}));
