/*
 * Checks which buttons and which hint getOfferActions gives for each situation of an offer. A
 * table row names the situation, the offer, the user's role, the expected buttons as short strings
 * and the expected hint. Rows differ from a common base offer only in what matters to them, so a
 * changed result points at one condition.
 */
import { ApplyStatus, type MatchOfferRecord } from '@/store/matchOffers/offerModel';
import { getOfferActions } from './getOfferActions';

const ME = 1;
const OUR_TEAM = 10;
type State = Parameters<typeof getOfferActions>[1];
/**
 * Only the parts of the state that the function is typed to read are filled in, hence the cast.
 */
const as = (role: 'administrator' | 'member') =>
  ({ auth: { user: { id: ME } }, currentTeam: { id: OUR_TEAM, role } }) as State;
const [administrator, member] = [as('administrator'), as('member')];

const offer = { isOpen: true, team: { id: 20 }, maxTeams: 1, approvedTeamsCount: 0, application: null };
/**
 * The application comes from our team but by default from another user, 2 instead of `ME`. A
 * member then has no say over it, unless the row passes `ME`.
 */
const applied = (applyStatus: number, userId = 2) => ({
  ...offer,
  application: { applyStatus, team: { id: OUR_TEAM }, user: { id: userId }, chatRoomId: 'room' },
});
const { UNAPPROVED, APPROVED, DISAPROVED, CANCELED_BY_HOST, CANCELED_BY_APPLICANT } = ApplyStatus;

// The order of the checks shows in "closed after our approval": the offer is closed and approved
// at once, and closed wins, even for the chat button.
test.each([
  ['another team’s offer', offer, member, ['applyBtn: apply'], undefined],
  ['full', { ...offer, approvedTeamsCount: 1 }, member, ['applyBtn: apply'], 'label.offerIsFull'],
  ['our own', { ...offer, team: { id: OUR_TEAM } }, administrator, ['hostBtn'], undefined],
  ['closed', { ...offer, isOpen: false }, member, ['closedBtn'], undefined],
  ['closed after our approval', { ...applied(APPROVED), isOpen: false }, administrator, ['closedBtn'], undefined],
  ['applied, as administrator', applied(UNAPPROVED), administrator, ['appliedBtn: withdraw'], 'applicationCancel'],
  ['applied, as the applicant', applied(UNAPPROVED, ME), member, ['appliedBtn: withdraw'], 'applicationCancel'],
  ['applied, as another member', applied(UNAPPROVED), member, ['appliedBtn'], undefined],
  ['approved, as administrator', applied(APPROVED), administrator, ['chatBtn: chat', 'approvedBtn'], undefined],
  ['approved, as another member', applied(APPROVED), member, ['approvedBtn'], undefined],
  ['rejected', applied(DISAPROVED), administrator, ['applyBtn: apply'], undefined],
  ['approval cancelled', applied(CANCELED_BY_HOST), administrator, ['applyBtn: apply'], undefined],
  ['withdrawn', applied(CANCELED_BY_APPLICANT), administrator, ['applyBtn: apply'], undefined],
])('%s', (_, record, state, buttons, hint) => {
  const shown = getOfferActions(record as unknown as MatchOfferRecord, state);
  // Shortens the keys of this feature only. The hint for a full offer has another prefix and stays
  // whole in the table.
  const nameOf = (key?: string) => key?.replace('matchmaking.matchOffer.', '');
  // A button with an action reads "applyBtn: apply". One that only states something has no action,
  // which the filter drops, leaving "closedBtn".
  expect(shown.buttons.map(({ text, action }) => [nameOf(text), action].filter(Boolean).join(': '))).toEqual(buttons);
  expect(nameOf(shown.hint)).toBe(hint);
});
