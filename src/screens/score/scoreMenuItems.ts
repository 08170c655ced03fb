/*
 * Builds the menu entries of the score screen from the sport family of the score and from the
 * right to edit its event. What a sport adds comes first, then the shared entries, and nothing is
 * opened or deleted until an entry is pressed. The state is read when the list is built, so both
 * the entries shown and the kind of delete dialog follow the rights at that moment.
 */
import { confirm, showActionSheet } from '@/components/dialogs/dialogs';
import type { MenuItem } from '@/components/menus/menu';
import { t } from '@/i18n/t';
import { editEvent, editPrivacy } from '@/navigation/openers/editEvent';
import type { ScreenContext } from '@/navigation/screen';
import { canEditEvent } from '@/screens/shared/events/canEditEvent';
import { type SportFamilyName, sportFamily } from '@/sports/families';
import type { LoadedScore } from '@/store/scores/scoreSlice';

type Items = (context: ScreenContext, score: LoadedScore) => readonly MenuItem[];

const footballItems: Items = ({ navigator }, { gameId }) => [
  {
    label: 'keepScoreConfirmEditScore',
    icon: 'edit',
    action: () => navigator.showModal('editScoreFromScoreTop', { gameId }),
  },
];

/** What a sport's menu has before the items that all share. */
const sportItems: Partial<Record<SportFamilyName, Items>> = {
  football: footballItems,
  futsal: footballItems,
  baseball: ({ navigator }, { gameId }) => [
    {
      label: 'baseballEditScoreSettings',
      icon: 'settings',
      action: () => navigator.push('baseballEditScoreSettings', { gameId }),
    },
    {
      label: 'myTeamLineups',
      icon: 'people',
      action: () => navigator.push('baseballLineupsPositions', { gameId }),
    },
    {
      label: 'opponentLineups',
      icon: 'people-outline',
      action: () => navigator.push('baseballOpponentLineupsPositions', { gameId }),
    },
  ],
  combat: ({ navigator }, { gameId }) => [
    {
      label: 'baseballEditScoreSettings',
      icon: 'settings',
      // Combat sports use baseball's label, but open settings of their own, as a modal and not as
      // a pushed screen.
      action: () => navigator.showModal('editGeneralCombatSportsGameSettings', { gameId }),
    },
  ],
};

/** The score screen's menu. Every member may delete the score; only who may edit the game can delete that too. */
export const scoreMenuItems: Items = (context, score) => {
  const { actions, getState, navigator } = context;
  const { data: event } = getState().event;
  const canEdit = canEditEvent(getState(), event);
  // Gives a list of one or none, so that spreading it leaves no gap in the menu.
  const ifCanEdit = (item: MenuItem) => (canEdit ? [item] : []);
  const deleteScore = () => {
    actions.deleteScore(event, score.id);
    return navigator.pop();
  };
  // This goes back to the first screen, not one back, so that no screen in between stays open on
  // the deleted event.
  const deleteEvent = () => {
    actions.deleteEvent(event);
    return navigator.popToTop();
  };
  const choices = [
    { text: t('deleteOnlyScore'), danger: true, run: deleteScore },
    { text: t('deleteEventWithScore'), danger: true, run: deleteEvent },
  ];
  const askToDelete = () =>
    canEdit
      ? showActionSheet(t('deleteScore'), choices, t('cannotUndo'))
      : confirm(t('deleteScoreConfirmation'), deleteScore, { danger: true });
  // A family without an entry in `sportItems` adds nothing. An editor of a futsal score gets four
  // items: keepScoreConfirmEditScore, editGameDetails, deleteScoreFromMenu and editPrivacy.
  return [
    ...(sportItems[sportFamily(score).name]?.(context, score) ?? []),
    ...ifCanEdit({ label: 'editGameDetails', icon: 'event', action: () => editEvent(context, event) }),
    { label: 'deleteScoreFromMenu', icon: 'delete', danger: true, action: askToDelete },
    ...ifCanEdit({ label: 'editPrivacy', icon: 'lock', action: () => editPrivacy(context, event, 'Score') }),
  ];
};
