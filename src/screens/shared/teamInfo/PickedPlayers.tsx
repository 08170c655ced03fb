/*
 * Shows a horizontal strip of avatars with shortened names. It holds no state: a tap reports the
 * id to `onRemove`, and the strip changes when the caller passes new `players`.
 */
import { Pressable } from 'react-native';
import { Avatar } from '@/components/icons/Avatar';
import { ScrollView } from '@/components/layout/ScrollView';
import { PictureName } from '@/components/text/PictureName';
import { t } from '@/i18n/t';
import { styles } from '@/theme/theme';
import { shortNames } from '@/utils/text';

interface PickedPlayersProps {
  players: readonly { id: number; name: string; picture?: string }[];
  onRemove: (id: number) => unknown;
}

/** The picked players, in the order of picking. A tap removes one. */
export function PickedPlayers({ players, onRemove }: PickedPlayersProps) {
  const s = useStyles();
  // All names are shortened in one call, and the result is read by the same index as `players`.
  // The accessible label keeps the full name.
  const names = shortNames(players.map(({ name }) => name));
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} style={s.strip} contentContainerStyle={s.content}>
      {players.map(({ id, name, picture }, i) => (
        <Pressable
          key={id}
          role="button"
          aria-label={`${t('label.remove')}: ${name}`}
          style={s.player}
          onPress={() => onRemove(id)}
        >
          <Avatar size={44} icon="person" picture={picture} mark="clear" />
          <PictureName name={names[i]} width={64} />
        </Pressable>
      ))}
    </ScrollView>
  );
}

/**
 * `flexGrow: 0` stops the strip from taking up free height. A player's width of 64 matches the
 * width given to the name.
 */
const useStyles = styles((colors) => ({
  strip: { flexGrow: 0, marginBottom: 8, backgroundColor: colors.content },
  content: { gap: 8, paddingHorizontal: 12, paddingVertical: 8 },
  player: { width: 64, alignItems: 'center', gap: 2 },
}));
