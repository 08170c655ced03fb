/*
 * Announces the match with both teams' logos and lets the user go on to the chat or leave. All
 * ways out share one path: the chosen callback is put in a ref, the box is hidden, and the
 * callback runs when ModalBox reports that it has closed. The chat button stays busy until the
 * room has loaded, and gives way to a notice on an error or after a time limit.
 */
import { useEffect, useRef, useState } from 'react';
import { Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ModalBox } from '@/components/dialogs/ModalBox';
import { Icon } from '@/components/icons/Icon';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { appConstants } from '@/config/appConstants';
import { t } from '@/i18n/t';
import { useChatRoom } from '@/store/chat/useChatData';
import type { MatchOfferTeam } from '@/store/matchOffers/offerModel';
import { styles, useTheme } from '@/theme/theme';

interface MatchingModalProps {
  teams: readonly [applicant: MatchOfferTeam, host: MatchOfferTeam];
  /** The chat room that the server opens for both teams. */
  roomId?: string | null;
  /**
   * The chat button was pressed. Like the two callbacks below, it runs from onClosed and not at
   * the moment of the press.
   */
  onChat: () => void;
  /** "Close" was pressed. */
  onLeave: () => void;
  /** It was dismissed in any other way. */
  onClose: () => void;
}

/** Says that an opponent is found, and leads to the chat with them. */
export function MatchingModal({ teams, roomId, onChat, onLeave, onClose }: MatchingModalProps) {
  const s = useStyles();
  const [isOpen, setOpen] = useState(true);
  // A ref will do, since changing it needs no render and onClosed reads it only later. It starts
  // as onClose, so there is a callback to run even if `close` was never called.
  const onClosed = useRef(onClose);
  const close = (then: () => void) => {
    // For a press on the chat button, the ref takes onChat, isOpen turns false, ModalBox calls
    // onClosed, and only then does the caller open the chat. Calling `then` right here would open
    // it while the box is still up.
    onClosed.current = then;
    setOpen(false);
  };
  return (
    <ModalBox
      isOpen={isOpen}
      image={<TeamPair teams={teams} />}
      title={t('matchmaking.application.matchingModalTitle')}
      onClose={() => close(onClose)}
      onClosed={() => onClosed.current()}
    >
      <Text style={s.text}>{t('matchmaking.application.matchingModalContent')}</Text>
      {roomId ? <ChatButton roomId={roomId} onPress={() => close(onChat)} /> : <NoRoomNotice />}
      <Button type="flat" text="matchmaking.application.closeBtn" onPress={() => close(onLeave)} />
    </ModalBox>
  );
}

/** Waits for the room for a while, since the server may need a moment to open it. */
function ChatButton({ roomId, onPress }: { roomId: string; onPress: () => void }) {
  const { data: room, error } = useChatRoom(roomId);
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    // The third argument is handed to setLate, so this calls setLate(true) after the timeout. The
    // empty dependency list starts the timer once per mount, and the cleanup stops it if the
    // button goes first.
    const timer = setTimeout(setLate, appConstants.CHAT_ROOM_TIMEOUT, true);
    return () => clearTimeout(timer);
  }, []);
  // An error or the timeout counts only while there is no room. A room that arrives late still
  // replaces the notice with the button.
  if (!room && (error || isLate)) return <NoRoomNotice />;
  return <Button text="matchmaking.application.matchingModalChatBtn" busy={!room} onPress={onPress} />;
}

function NoRoomNotice() {
  const s = useStyles();
  return (
    <Text role="alert" style={s.text}>
      {t('label.chatRoomNotReady')}
    </Text>
  );
}

function TeamPair({ teams }: Pick<MatchingModalProps, 'teams'>) {
  const s = useStyles();
  const { mainColor } = useTheme();
  return (
    <View aria-hidden style={s.pair}>
      {teams.map(({ id, logo, name }) => (
        <View key={id} style={s.team}>
          <TeamLogo logo={logo} name={name} size={LOGO_SIZE} />
        </View>
      ))}
      <View style={s.badge}>
        <Icon name="handshake" size={20} color={mainColor} />
      </View>
    </View>
  );
}

/**
 * The badge is centred on the overlap. Each logo gives up 6 on either side, so the first spans -6
 * to 74 and the second 62 to 142, with the middle at 68. The badge starts at 80 - 12 - 16 = 52 and
 * ends at 84, which has the same middle.
 */
const LOGO_SIZE = 80;
const OVERLAP = 12;
const BADGE_SIZE = 32;
const useStyles = styles((colors) => ({
  text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: colors.primaryText },
  pair: { flexDirection: 'row', alignSelf: 'center' },
  team: { marginHorizontal: -OVERLAP / 2 },
  badge: {
    position: 'absolute',
    bottom: 0,
    left: LOGO_SIZE - OVERLAP - BADGE_SIZE / 2,
    width: BADGE_SIZE,
    height: BADGE_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BADGE_SIZE / 2,
    backgroundColor: colors.content,
  },
}));
