import { useContext } from 'react';
import { Text, View } from 'react-native';
import { HasNoticeAboveContext, LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { useLateContent } from '@/components/layout/lateContent';
import { t } from '@/i18n/t';
import { styles } from '@/theme/theme';
import { thumbnail } from '@/utils/images';
import type { Game } from '../scoreEntries/entryKind';
import { useGamePlayers } from './useGamePlayers';

interface GameSideProps {
  game: Game;
  isOpponent: boolean;
  /** Of the avatar. Those of a pair in doubles are smaller. */
  size?: number;
}

export const teamNameOf = ({ event }: Game, isOpponent: boolean) =>
  isOpponent ? (event.opponent?.name ?? t('tbd')) : event.teamName;

/** Who plays on one side of a game: the team, or in an individual sport its players. It fills the rest of a row. */
export function GameSide({ game, isOpponent, size = 48 }: GameSideProps) {
  const s = useStyles();
  const picture = isOpponent ? undefined : avatarURL(game.event.teamLogo);
  return (
    <View style={s.side}>
      {game.isIndividual ? (
        <Players game={game} isOpponent={isOpponent} size={size} />
      ) : (
        <Name name={teamNameOf(game, isOpponent)} picture={picture} size={size} lines={3} />
      )}
    </View>
  );
}

const DOUBLES_SIZE = 30;

function Players({ game, isOpponent, size }: Required<GameSideProps>) {
  const { players, isLoaded, error, load } = useGamePlayers(game.score.gameId, isOpponent);
  useLateContent(players.length); // more than two are higher than the side's name
  const hasNoticeAbove = useContext(HasNoticeAboveContext);
  if (!players.length && error && !hasNoticeAbove) return <LoadFailedNotice error={error} onRetry={load} />;
  // Until they are loaded, the side's name has them, a line each.
  const names =
    players.length || isLoaded ? players.map(({ playerName }) => playerName) : teamNameOf(game, isOpponent).split('\n');
  const isDoubles = names.length === 2;
  return (names.length ? names : [t('tbd')]).map((name, i) => (
    <Name
      key={players[i]?.id ?? i}
      name={name}
      picture={players[i] && thumbnail(players[i].playerProfileImage)}
      size={isDoubles ? DOUBLES_SIZE : size}
      lines={isDoubles ? 1 : 2}
    />
  ));
}

function Name({ name, picture, size, lines }: { name: string; picture?: string; size: number; lines: number }) {
  const s = useStyles();
  return (
    <View style={s.line}>
      <Avatar size={size} text={name} picture={picture} />
      <Text numberOfLines={lines} style={s.name}>
        {name}
      </Text>
    </View>
  );
}

const useStyles = styles((colors) => ({
  side: { flex: 1, minWidth: 0, gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flex: 1, fontSize: 16, lineHeight: 22, color: colors.primaryText },
}));
