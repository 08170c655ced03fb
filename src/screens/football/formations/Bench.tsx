/*
 * Draws a sideways scrolling strip with one button for each player, and hands the pressed one to
 * onPlace. A last button with a plus calls onAddLineups, and is there even if the list is empty.
 * Nothing is kept here: a player leaves the strip when the parent passes a list without him.
 */
import { Pressable, View } from 'react-native';
import type { LineupEntry } from '@/api/records';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { ScrollView } from '@/components/layout/ScrollView';
import { PictureName } from '@/components/text/PictureName';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { shortNames } from '@/utils/text';

interface BenchProps {
  players: readonly LineupEntry[];
  onPlace: (player: LineupEntry) => void;
  onAddLineups: () => void;
}

/**
 * Avatar, name and column share this width, so a name stays under its picture.
 */
const SIZE = 50;

/** The players of the lineup who aren't on the pitch. */
export function Bench({ players, onPlace, onAddLineups }: BenchProps) {
  const s = useStyles();
  // The names are shortened together and matched to the players by index, so both lists must keep
  // the same order and length.
  const names = shortNames(players.map(({ userName }) => userName));
  const { actionButton, actionButtonIcon } = useTheme();
  return (
    <View style={s.bench}>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={s.row}>
        {players.map((player, i) => (
          <Pressable
            key={player.teamMemberId}
            role="button"
            aria-label={`${t('label.add')}: ${player.userName}`}
            style={s.player}
            onPress={() => onPlace(player)}
          >
            <Avatar size={SIZE} picture={avatarURL(player.userProfileImage)} mark="add" />
            <PictureName name={names[i]} width={SIZE} />
          </Pressable>
        ))}
        <Pressable role="button" aria-label={t('selectLineups')} style={s.player} onPress={onAddLineups}>
          <Avatar size={SIZE} icon="add" color={actionButtonIcon} backgroundColor={actionButton} />
        </Pressable>
      </ScrollView>
    </View>
  );
}

const useStyles = styles((colors) => ({
  bench: { minHeight: 80, backgroundColor: colors.content },
  row: { gap: 12, paddingHorizontal: 12, paddingTop: 8, paddingBottom: 4 },
  player: { width: SIZE, gap: 2 },
}));
