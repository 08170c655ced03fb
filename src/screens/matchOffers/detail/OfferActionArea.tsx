/*
 * Draws the buttons that getOfferActions allows for this offer and the current team, and ties each
 * action name to a handler. Applying and withdrawing both ask before they send a request, and a
 * modal confirms an application that went through. Hints and the remaining time stand below the
 * buttons.
 */
import dayjs from 'dayjs';
import { useContext, useState } from 'react';
import { Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { confirm } from '@/components/dialogs/dialogs';
import { ModalBox } from '@/components/dialogs/ModalBox';
import { Icon } from '@/components/icons/Icon';
import { useLateContent } from '@/components/layout/lateContent';
import { t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { only, useStore } from '@/store/kit/hooks';
import { type MatchOfferRecord, untilMatchOfferEndsAt } from '@/store/matchOffers/offerModel';
import { styles, useTheme } from '@/theme/theme';
import { useTimeDependent } from '@/utils/useTimeDependent';
import { requireTeamProfile } from '../shared/requireTeamProfile';
import { getOfferActions, type OfferButton } from './getOfferActions';

/** Where a team applies, withdraws or chats with the host, and sees how things stand. */
export function OfferActionArea({ offer, ...props }: { offer: MatchOfferRecord } & ScreenProps) {
  const s = useStyles();
  const { actions, navigator, route } = props;
  const { buttons, hint, showsTimeLeft } = getOfferActions(
    offer,
    useStore((state) => only(state, 'auth', 'currentTeam')),
  );
  // Joins the button texts, the hint and the time flag into one string. The hook thus gets an
  // equal value on renders that change none of them, and a new one as soon as one differs.
  useLateContent([...buttons.map(({ text }) => text), hint, showsTimeLeft].join());
  const host = useContext(FormHostContext)!;
  // Shared by all buttons: during a request each one with an action shows as busy. A button
  // without an action is disabled and only tells how things stand.
  const [isBusy, setBusy] = useState(false);
  const [hasApplied, setApplied] = useState(false);
  const { application } = offer;

  const apply = async () => {
    setBusy(true);
    // The modal hangs on this callback. If the action resolves without calling it, the busy state
    // ends and nothing else happens.
    await actions.applyMatchOffer(offer.id, () => host.whenInView(() => setApplied(true)));
    setBusy(false);
  };
  const withdraw = async () => {
    setBusy(true);
    // The `!` relies on getOfferActions giving the withdraw action only when the offer carries an
    // application. Chat below relies on it for the room id as well.
    await actions.withdrawMatchOfferApplication(application!.id, offer.id);
    setBusy(false);
  };
  // The Record type demands a handler for each action that OfferButton can name, so adding an
  // action there won't compile until it has one here.
  const handlers: Record<NonNullable<OfferButton['action']>, () => unknown> = {
    apply: () => {
      // The tap is recorded before any check, so it counts even if the user then backs out. After
      // it come the team profile, the question and the request, in that order, as each step is
      // started by the one before.
      void addUserActivity(route.name, 'matchmaking/Detail/PrimaryButton', 'ApplyMatchOffer', ActionType.Tap);
      requireTeamProfile(props, { as: 'Applicant', screen: route.name }, () =>
        confirm(t('matchmaking.matchOffer.confirmApply'), apply),
      );
    },
    withdraw: () =>
      confirm(t('matchmaking.application.cancelApplicationAttention'), withdraw, {
        yes: 'matchmaking.application.confirmCancel',
        no: 'matchmaking.application.quitCancel',
        danger: true,
      }),
    chat: () => navigator.push('chatMessages', { roomId: application!.chatRoomId! }),
  };

  // Gives an empty string when no time is to be shown, and the ternary below then draws nothing.
  // With && the empty string itself would become a child of the View, where React Native expects
  // text to sit inside a Text.
  const timeLeft = useTimeDependent(() => (showsTimeLeft ? untilMatchOfferEndsAt(offer) : ''));
  return (
    <View style={s.area}>
      {buttons.map(({ text, type, action }) => (
        <Button
          key={text}
          type={type}
          text={text}
          disabled={!action}
          busy={isBusy && !!action}
          onPress={() => action && handlers[action]()}
        />
      ))}
      {hint && <Text style={s.hint}>{t(hint)}</Text>}
      {timeLeft ? (
        <Text style={s.hint}>{`${timeLeft} ${dayjs(offer.offerEndsAt).format('YYYY/MM/DD(ddd) HH:mm')}`}</Text>
      ) : null}
      <AppliedModal isOpen={hasApplied} onClose={() => setApplied(false)} />
    </View>
  );
}

/**
 * Stays mounted and is switched by isOpen. Dismissing it and pressing its button both end in
 * onClose, which resets hasApplied so that a later application can open it again.
 */
function AppliedModal({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const s = useStyles();
  const { mainColor } = useTheme();
  return (
    <ModalBox
      isOpen={isOpen}
      image={<Icon name="Ionicons:checkmark-circle-outline" size={64} color={mainColor} style={s.check} />}
      title={t('matchmaking.completedApplication.modalTitle')}
      onClose={onClose}
    >
      <Text style={s.text}>{t('matchmaking.completedApplication.modalText')}</Text>
      <Button type="flat" text="matchmaking.application.closeBtn" onPress={onClose} />
    </ModalBox>
  );
}

const useStyles = styles((colors) => ({
  area: { gap: 8, paddingHorizontal: 16, paddingBottom: 16, backgroundColor: colors.content },
  hint: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: colors.secondaryText },
  check: { alignSelf: 'center' },
  text: { fontSize: 15, lineHeight: 22, color: colors.primaryText },
}));
