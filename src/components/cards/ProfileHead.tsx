/*
 * Draws a row with a picture of size 80, the name with an optional detail below it, and an
 * optional number. The texts take the remaining width, which pushes the number to the far edge.
 */
import { Text, View } from 'react-native';
import { styles } from '@/theme/theme';
import { Avatar } from '../icons/Avatar';

interface ProfileHeadProps {
  name: string;
  picture?: string;
  /** Below the name, such as a position. */
  detail?: string | null;
  /**
   * Printed as it is, without a "#". Null, undefined and an empty string leave it out, but the
   * string "0" is shown.
   */
  number?: string | null;
}

/** The large picture and the name at the top of a person's page. */
export function ProfileHead({ name, picture, detail, number }: ProfileHeadProps) {
  const s = useStyles();
  return (
    <View style={s.head}>
      <Avatar size={80} picture={picture} />
      <View style={s.texts}>
        <Text role="heading" numberOfLines={3} style={s.name}>
          {name}
        </Text>
        {detail ? (
          <Text numberOfLines={1} style={s.detail}>
            {detail}
          </Text>
        ) : null}
      </View>
      {number ? <Text style={s.number}>{number}</Text> : null}
    </View>
  );
}

const useStyles = styles((colors) => ({
  head: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: 16, backgroundColor: colors.content },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 20, lineHeight: 27, color: colors.primaryText },
  detail: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  number: { fontSize: 28, lineHeight: 36, color: colors.secondaryText },
}));
