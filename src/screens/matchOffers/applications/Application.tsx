/*
 * Sorts an offer's applications by status and lists them. The hook at the top supplies either a
 * placeholder, which ends the render, or the offer with its applications, which are then filtered
 * once per status. The host's team gets two tabs and can open a row's detail page; other teams get
 * the single approved list, whose rows have no press handler.
 */
import { List } from '@/components/lists/List';
import { TabPages } from '@/components/tabs/TabPages';
import { type TextKey, t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { ApplyStatus, hasHostRole, isHost } from '@/store/matchOffers/offerModel';
import { ApplicationListItem } from './ApplicationListItem';
import { useOfferApplications } from './useOfferApplications';

/** The teams that have applied for an offer. Other teams than its host see only the approved ones. */
export const Application: Screen<{ matchOfferId: string; tab?: number }> = ({ route, ...context }) => {
  const { navigator } = context;
  const { matchOfferId, tab } = route;
  const { offer, applications, notice, placeholder } = useOfferApplications(context, matchOfferId);
  // Two separate questions: isHost, asked with the current team's id, chooses the layout and the
  // way to the detail page, while hasHostRole, asked with the whole state, unlocks the chat. Both
  // hooks must run before the early return, so they allow for an offer that is still undefined.
  const isOurs = useStore(({ currentTeam }) => !!offer && isHost(offer, currentTeam.id));
  const canChat = useStore((state) => !!offer && hasHostRole(offer, state));
  if (placeholder) return placeholder;

  // A tab's count and its rows come from this same filter, so they agree. Refused, cancelled and
  // withdrawn applications turn up in neither tab.
  const rowsOf = (status: number) => applications.filter(({ applyStatus }) => applyStatus === status);
  const listOf = (status: number, emptyTitle: TextKey) => (
    <List
      of={{ loaded: true }}
      rows={rowsOf(status)}
      row={(application) => (
        <ApplicationListItem
          application={application}
          onPress={
            isOurs
              ? () => navigator.push('matchOfferApplicationDetail', { matchOfferId, applicationId: application.id })
              : undefined
          }
          onPressChat={canChat ? (roomId) => navigator.showModal('chatMessages', { roomId }) : undefined}
        />
      )}
      empty={{ title: emptyTitle }}
    />
  );
  const pages = isOurs ? (
    <TabPages
      first={tab}
      pages={[
        {
          title: `${t('matchmaking.application.unapprovedTab')} (${rowsOf(ApplyStatus.UNAPPROVED).length})`,
          content: listOf(ApplyStatus.UNAPPROVED, 'matchmaking.application.emptyTitleUnapprovedTab'),
        },
        {
          title: `${t('matchmaking.application.approvedTab')} (${rowsOf(ApplyStatus.APPROVED).length})`,
          content: listOf(ApplyStatus.APPROVED, 'matchmaking.application.emptyTitleApprovedTab'),
        },
      ]}
    />
  ) : (
    listOf(ApplyStatus.APPROVED, 'matchmaking.application.emptyTitleForApplicant')
  );
  return (
    <>
      {notice}
      {pages}
    </>
  );
};
