/*
 * Lays out a person's picture, name, position and number in one row. The position and the number
 * are left out when they are empty, and the name may take up to three lines.
 */
import { Text, View } from 'react-native';
import { Avatar, avatarURL, type Person } from '@/components/rows/ItemRow';
import { styles } from '@/theme/theme';

/** The large picture, name, position and number at the top of a profile. */
export function ProfileHead({ person: { userName, position, number, userProfileImage } }: { person: Person }) {
  const s = useStyles();
  return (
    <View style={s.head}>
      <Avatar size={80} picture={avatarURL(userProfileImage)} />
      <View style={s.texts}>
        <Text role="heading" numberOfLines={3} style={s.name}>
          {userName}
        </Text>
        {position ? (
          <Text numberOfLines={1} style={s.faint}>
            {position}
          </Text>
        ) : null}
      </View>
      {number ? <Text style={s.number}>{number}</Text> : null}
    </View>
  );
}

/**
 * `flex: 1` on `texts` takes the width that the picture and the number leave over. It pushes the
 * number to the far edge and makes a long name wrap in place of running under it.
 */
const useStyles = styles((colors) => ({
  head: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: 16, backgroundColor: colors.content },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 20, lineHeight: 27, color: colors.primaryText },
  faint: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  number: { fontSize: 28, lineHeight: 36, color: colors.secondaryText },
}));
