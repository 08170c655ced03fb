/*
 * Shows the MVPs of the open game, which it reads from the store's `gameMvp`. The section puts its
 * card above or below the children it wraps, depending on whether the MVPs came late. The card
 * holds a row for each MVP and, like the empty section, leaves room for a notice that loading
 * failed. Rows and notice are exported too, so they can be used without the section.
 */
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { Card } from '@/components/cards/Card';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { Avatar } from '@/components/icons/Avatar';
import { Icon } from '@/components/icons/Icon';
import { useLateContent } from '@/components/layout/lateContent';
import { Row } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import { useIsLate } from '@/navigation/latePlaces';
import type { Navigator } from '@/navigation/screen';
import { only, useAppStore, useStore } from '@/store/kit/hooks';
import type { GameMostValuablePlayer } from '@/store/scores/gameMvp';
import { styles, useTheme } from '@/theme/theme';
import { thumbnail } from '@/utils/images';

const sizes = {
  medium: { height: 60, badge: 24, avatar: 40, name: { fontSize: 16, lineHeight: 21 } },
  large: { height: 112, badge: 40, avatar: 80, name: { fontSize: 18, lineHeight: 23 } },
};

interface GameMvpPlayerCardProps {
  item: GameMostValuablePlayer;
  size?: keyof typeof sizes;
  /** With it, a tap opens the MVP's page. */
  navigator?: Navigator;
}

export function GameMvpPlayerCard({
  item: { id, gameId, player },
  size = 'medium',
  navigator,
}: GameMvpPlayerCardProps) {
  const s = useStyles();
  const { mainColor } = useTheme();
  const { height, badge, avatar, name } = sizes[size];
  const open = () => navigator?.push('mvp', { gameId, mvpId: id, playerId: player.id });
  // Without a navigator the row gets no handler at all, rather than one that does nothing.
  return (
    <Row height={height} onPress={navigator && open}>
      <Icon name="workspace-premium" size={badge} color={mainColor} />
      <Avatar size={avatar} icon="person" picture={thumbnail(player.profileImage)} />
      <Text numberOfLines={size === 'large' ? undefined : 2} style={[s.name, name]}>
        {player.name}
      </Text>
    </Row>
  );
}

/** Says that the open game's MVPs could not be loaded, so that the game doesn't pass for one without any. */
export function MvpsFailedNotice() {
  const { actions } = useAppStore();
  const { subject, loaded, error } = useStore(({ gameMvp }) => only(gameMvp, 'subject', 'loaded', 'error'));
  // An error counts only while nothing is loaded. The retry asks for the same `subject` that the
  // store holds.
  return !loaded && !!error && <LoadFailedNotice error={error} onRetry={() => actions.fetchGameMvps(subject)} />;
}

interface GameMvpPlayersProps {
  navigator: Navigator;
  /** What stands below the MVPs, or above them if they come late. */
  children: ReactNode;
}

/** The open game's MVPs as a section of a score page; nothing if it has none. */
export function GameMvpPlayers({ navigator, children }: GameMvpPlayersProps) {
  // The flag passed in is whether there are any MVPs, not whether loading has ended, so an empty
  // result counts as no content.
  const isLate = useIsLate(useStore(({ gameMvp }) => gameMvp.data.length > 0));
  // One element serves both places, and exactly one of them renders it. If the place changes,
  // React mounts the card anew.
  const mvps = <MvpCard navigator={navigator} />;
  return (
    <>
      {!isLate && mvps}
      {children}
      {isLate && mvps}
    </>
  );
}

function MvpCard({ navigator }: { navigator: Navigator }) {
  const mvps = useStore(({ gameMvp }) => gameMvp.data);
  // Called before the early return, as hooks must be, and so also with a count of 0.
  useLateContent(mvps.length);
  // With no MVPs this is still not always blank: the notice renders itself if the load has failed,
  // and nothing otherwise.
  if (!mvps.length) return <MvpsFailedNotice />;
  return (
    <Card title={{ text: t('mvpTitle', { count: mvps.length }) }}>
      <MvpsFailedNotice />
      {mvps.map((mvp) => (
        <GameMvpPlayerCard key={mvp.id} item={mvp} navigator={navigator} />
      ))}
    </Card>
  );
}

const useStyles = styles((colors) => ({ name: { flex: 1, color: colors.primaryText } }));
