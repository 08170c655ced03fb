import { View } from 'react-native';
import type { PostRecord } from '@/api/records';
import { CountTiles } from '@/screens/kit/CountTiles';
import type { Walker } from '@/screens/kit/screen';
import { styles } from '@/theme/theme';
import { openNonvoters, openRespondents } from './actions';

/** The numbers of voters and non-voters; each opens its list. */
export function Voters({ post, ...walker }: { post: PostRecord } & Walker) {
  const s = useStyles();
  const open = [openRespondents, openNonvoters];
  return (
    <View style={s.box}>
      <CountTiles
        items={[
          { of: 'voters', count: post.votersCount },
          { of: 'nonvoters', count: post.nonvotersCount },
        ]}
        onPress={(i) => open[i]?.(walker, post)}
      />
    </View>
  );
}

const useStyles = styles((colors) => ({
  box: { borderRadius: 8, overflow: 'hidden', backgroundColor: colors.content },
}));
