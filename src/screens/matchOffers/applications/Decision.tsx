/*
 * Offers the buttons that fit an application's status and carries out the one pressed. Each
 * decision takes the same course: a question, the request, then a follow-up that goes through the
 * form host. Approving leads to the matching modal and from there to the chat or out of the form,
 * whereas refusing and cancelling close the form directly.
 */
import { useContext, useState } from 'react';
import { Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { confirm } from '@/components/dialogs/dialogs';
import { type TextKey, t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { ApplyStatus, type MatchOfferApplicationRecord, type MatchOfferRecord } from '@/store/matchOffers/offerModel';
import { styles } from '@/theme/theme';
import { MatchingModal } from './MatchingModal';

interface DecisionProps extends ScreenProps {
  offer: MatchOfferRecord;
  application: MatchOfferApplicationRecord;
}

/**
 * Receives the decided application. The result is ignored, so a state setter fits as well as
 * host.close.
 */
type Then = (decided: MatchOfferApplicationRecord) => unknown;

/** What the host can do about an application, or how it has ended. */
export function Decision({ offer, application, ...props }: DecisionProps) {
  const s = useStyles();
  const { actions, navigator, route } = props;
  // A FormHostContext provider is required above this component: with a null host, reading
  // host.close below would already throw during render.
  const host = useContext(FormHostContext)!;
  const [isBusy, setBusy] = useState(false);
  // The modal is mounted as long as this is set, whatever applyStatus has become by then. It takes
  // its room id from here, not from the `application` prop.
  const [approved, setApproved] = useState<Pick<MatchOfferApplicationRecord, 'chatRoomId'>>();

  /** Asks first, and runs `then` once the server has the decision. */
  const decide = (question: TextKey, send: typeof actions.approveMatchOfferApplication, then: Then) => () =>
    confirm(t(question), async () => {
      setBusy(true);
      // The follow-up hangs on the callback, not on the await. If `send` resolves without calling
      // it, nothing opens or closes, and the buttons just become usable again.
      await send(application, (decided) => host.whenInView(() => then(decided)));
      setBusy(false);
    });
  const approve = decide('matchmaking.application.confirmApprove', actions.approveMatchOfferApplication, setApproved);
  const refuse = decide(
    'matchmaking.application.confirmDisapprove',
    actions.disapproveMatchOfferApplication,
    host.close,
  );
  const cancel = decide(
    'matchmaking.application.confirmCancelByHost',
    actions.cancelMatchOfferApplicationByHost,
    host.close,
  );
  // Does nothing without a room id, which may be null or undefined right after an approval.
  const openChat = (roomId?: string | null) => roomId && navigator.showModal('chatMessages', { roomId });
  const record = (target: string) =>
    void addUserActivity(route.name, 'matchmaking/application/detail/MatchingModal/Button', target, ActionType.Tap);

  const { applyStatus, chatRoomId, team } = application;
  const ended = endedTexts[applyStatus];
  return (
    <View style={s.area}>
      {ended && <Text style={s.text}>{t(ended)}</Text>}
      {applyStatus === ApplyStatus.UNAPPROVED && (
        <>
          <Button text="matchmaking.application.approveBtn" busy={isBusy} onPress={approve} />
          <Button type="secondary" text="matchmaking.application.disapproveBtn" disabled={isBusy} onPress={refuse} />
          <Text style={s.text}>{t('matchmaking.application.chatExplain')}</Text>
        </>
      )}
      {applyStatus === ApplyStatus.APPROVED && (
        <>
          <Button text="matchmaking.matchOffer.chatBtn" disabled={!chatRoomId} onPress={() => openChat(chatRoomId)} />
          <Button type="flat" text="matchmaking.application.rejectByHostBtn" busy={isBusy} onPress={cancel} />
        </>
      )}
      {approved && (
        <MatchingModal
          teams={[team, offer.team]}
          roomId={approved.chatRoomId}
          onChat={() => {
            // This takes the modal away at the next render. The closure still holds the old
            // `approved`, so its room id can be read below.
            setApproved(undefined);
            record('Chat');
            openChat(approved.chatRoomId);
          }}
          onLeave={() => {
            record('Close');
            host.close();
          }}
          onClose={() => setApproved(undefined)}
        />
      )}
    </View>
  );
}

/**
 * UNAPPROVED and APPROVED have no entry: the lookup gives undefined, no closing text is drawn, and
 * the buttons for that status appear instead.
 */
const endedTexts: Record<number, TextKey | undefined> = {
  [ApplyStatus.DISAPROVED]: 'label.applicationRejected',
  [ApplyStatus.CANCELED_BY_HOST]: 'label.approvalCancelled',
  [ApplyStatus.CANCELED_BY_APPLICANT]: 'label.applicationWithdrawn',
};

const useStyles = styles((colors) => ({
  area: { gap: 12, padding: 24 },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.secondaryText },
}));
