/*
 * Lists the ways to invite followers and decides what must happen before a channel opens. A press
 * can pass two wrappers: the outer one sends a private team to the publishing modal, the inner one
 * makes sure the address of the team's page was requested and has been answered. Only then is the
 * invitation read from the store and handed to the channel. The email form needs neither step, the
 * QR card only the first, and the gift request only the second.
 */
import { useEffect } from 'react';
import { ActivityIndicator, Pressable, Text, View } from 'react-native';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { Icon, type IconName } from '@/components/icons/Icon';
import { type TextKey, t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screen';
import { useBusy } from '@/screens/shared/followers/useBusy';
import { onPressInviteFollowerByUrl } from '@/screens/shared/sharing/share';
import { useStore } from '@/store/kit/hooks';
import { isJPTeam } from '@/store/shared/selectors';
import { styles, useTheme } from '@/theme/theme';
import {
  type Invitation,
  onPressGiftRequest,
  onPressInviteByLINE,
  onPressInviteByMessenger,
  selectInvitation,
} from './inviteChannels';
import { MessagingButtons } from './MessagingButtons';

interface OptionsProps extends ScreenProps {
  isShowTitle?: boolean;
  /** The cards' background, on a page that has the content colour itself. */
  cardColor?: string;
}

/** The channels for inviting followers. Those that lead to the team's page need a public team. */
export function FollowerInviteOptions({ isShowTitle, cardColor, actions, navigator, getState, route }: OptionsProps) {
  const s = useStyles();
  const { mainColor } = useTheme();
  // Subscribed to, not read once: when the team is published, this changes, the press handlers are
  // rebuilt without the detour, and the effect below fetches the address again.
  const isPrivate = useStore(({ currentTeam }) => currentTeam.teamType === 'private');
  const hasGifts = useStore(isJPTeam);
  const error = useStore(({ fenwix }) => fenwix.error);
  // True while a press waits for the address. The overlay it shows is rendered last and fills the
  // whole list, so it lies over the cards and keeps them from being pressed meanwhile.
  const [isWaiting, wait] = useBusy();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a team gets its page when it becomes public
  useEffect(() => void actions.fetchFenwixTeamUrl(), [actions, isPrivate]);

  /** Waits for the address of the team's page, if it hasn't arrived yet. */
  const withInvitation = (send: (invitation: Invitation) => unknown) => () => {
    // Read at the moment of the press, since the state may have moved on since the last render.
    // With an address or a finished load, the channel opens at once, without the overlay.
    const { fenwix } = getState();
    if (fenwix.loaded || fenwix.data.teamUrl) return void send(selectInvitation(getState()));
    void wait(async () => {
      // The state is read a second time after this, because the snapshot taken above predates the
      // reply.
      await actions.fetchFenwixTeamUrl();
      // The user may have left during the wait; a share sheet or another app must not open over a
      // different screen then.
      if (navigator.isInView()) send(selectInvitation(getState()));
    });
  };
  // Publishing doesn't resume the invitation: the press ends with the modal, and the user presses
  // the channel again afterwards. As the outer wrapper, it also keeps a private team's press from
  // starting a wait for an address.
  const ifPublic = (invite: () => unknown) => () => void (isPrivate ? navigator.showModal('publishTeam') : invite());
  const openEmailForm = () => navigator.showModal('addFollowers');
  // One element placed twice, below the link and below the QR code; React elements are immutable,
  // so they can be reused.
  const note = <Text style={s.note}>{t('fenwixShareLinkAttention')}</Text>;
  return (
    <View style={s.options}>
      {isShowTitle && (
        <Text role="heading" style={s.heading}>
          {t('inviteOptionsTitle')}
        </Text>
      )}
      {!!error && !isPrivate && <LoadFailedNotice error={error} onRetry={actions.fetchFenwixTeamUrl} />}
      <MessagingButtons
        onPressLine={ifPublic(withInvitation(onPressInviteByLINE))}
        onPressMessenger={ifPublic(withInvitation(onPressInviteByMessenger))}
      />
      <OptionCard
        icon="link"
        title="shareInviteLink"
        text="shareInviteLinkContent"
        color={cardColor}
        onPress={ifPublic(withInvitation(({ url, teamName }) => onPressInviteFollowerByUrl(url, { name: teamName })))}
      />
      {note}
      <OptionCard
        icon="qr-code"
        title="inviteFollowerPage.shareQrcode.title"
        text="inviteFollowerPage.shareQrcode.desc"
        color={cardColor}
        onPress={ifPublic(() => navigator.showOverlay('FenwixQRCodeModal'))}
      />
      {note}
      <OptionCard
        icon="mail"
        title="shareInviteFollowerMail"
        text="shareInviteFollowerMailContent"
        color={cardColor}
        onPress={openEmailForm}
      />
      {hasGifts && (
        <>
          <Text role="heading" style={s.heading}>
            {t('gift.giftRequest.sectionTitle')}
          </Text>
          <OptionCard
            icon="gift"
            title="gift.giftRequest.cardTitle"
            text="gift.giftRequest.cardContent"
            color={cardColor}
            onPress={withInvitation((invitation) => onPressGiftRequest(invitation, route.name))}
          />
        </>
      )}
      {isWaiting && (
        <View style={s.waiting}>
          <ActivityIndicator size="large" color={mainColor} />
        </View>
      )}
    </View>
  );
}

/**
 * Title and text are translation keys, not finished texts; the card translates them itself.
 * Without a color it takes the theme's content colour.
 */
interface OptionCardProps {
  icon: IconName;
  title: TextKey;
  text: TextKey;
  color?: string;
  onPress: () => void;
}

function OptionCard({ icon, title, text, color, onPress }: OptionCardProps) {
  const s = useStyles();
  const { buttonText, content } = useTheme();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [s.card, { backgroundColor: color ?? content }, pressed && s.pressed]}
    >
      <View style={s.circle}>
        <Icon name={icon} size={26} color={buttonText} allowFontScaling={false} />
      </View>
      <View style={s.texts}>
        <Text style={s.title}>{t(title)}</Text>
        <Text style={s.text}>{t(text)}</Text>
      </View>
    </Pressable>
  );
}

const useStyles = styles((colors) => ({
  options: { gap: 12 },
  heading: { marginTop: 8, fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.secondaryText },
  note: { marginTop: -6, fontSize: 12, lineHeight: 17, color: colors.secondaryText },
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 90, padding: 12, borderRadius: 8 },
  pressed: { opacity: 0.6 },
  circle: {
    width: 50,
    height: 50,
    borderRadius: 25,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.mainColor,
  },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: colors.primaryText },
  text: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
  waiting: {
    position: 'absolute',
    inset: 0,
    justifyContent: 'center',
    opacity: 0.7,
    backgroundColor: colors.background,
  },
}));
