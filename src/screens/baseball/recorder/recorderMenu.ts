/*
 * Builds the recorder's menu from a snapshot of the state taken when the menu is requested. A
 * score that is gone leaves only the exit item; otherwise the tiebreaker item appears only while
 * the last play and the stored tiebreaker inning permit it. Ending a half inning asks for
 * confirmation first and then reads the state anew, since the snapshot may be outdated by then.
 */
import { isGone } from '@/api/errors';
import { confirm } from '@/components/dialogs/dialogs';
import type { MenuItem } from '@/components/menus/menu';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { openPage } from '@/platform/openPage';
import { isRecorderBusy } from '@/store/baseball/baseballPlaysState';
import type { RootState } from '@/store/kit/types';
import { isSoftballTeam } from '@/store/shared/selectors';

/** Whether the coming half may start with runners on base: before an inning, and before its second half too. */
function canStartTiebreaker({ baseballPlays: { lastPlay }, baseballTiebreaker }: RootState) {
  const { current, next } = lastPlay;
  const { inning } = baseballTiebreaker.data;
  const isNewInning = current.inning < next.inning;
  if (!inning || inning > next.inning) return isNewInning; // a later inning's was undone with its plays
  // With 10 stored, this holds going from inning 9 to 10 and again between the halves of 10, where
  // half turns from true to false. Going from 10 to 11 gives false.
  return inning === next.inning && (isNewInning || (current.half && !next.half));
}

export function recorderMenu(context: ScreenContext, gameId: number): MenuItem[] {
  const { actions, navigator, getState } = context;
  const state = getState();
  // Fixed when the menu is built, so that endHalfInning can compare them with the state at
  // confirmation and skip a half that has already moved on.
  const { inning, half } = state.baseballPlays.lastPlay.next;
  const endHalfInning = () =>
    confirm(t('confirmEndHalfInning'), () => {
      const { next } = getState().baseballPlays.lastPlay;
      // Another scorer may have ended it meanwhile.
      if (next.inning === inning && next.half === half && !isRecorderBusy(getState()))
        void actions.createBaseballEndHalfInning();
    });
  const { baseBallPBPHelpURL, softBallPBPHelpURL } = appConfig;
  const exit: MenuItem = { label: 'exitPlayByPlay', icon: 'exit-to-app', action: () => navigator.dismissModal() };
  if (isGone(state.score.error)) return [exit]; // the rest would bring the deleted score back
  return [
    exit,
    {
      label: 'gameOverPlayByPlay',
      icon: 'done',
      danger: true,
      action: () => navigator.push('baseballEditResultPlayer', { gameId }),
    },
    { label: 'endHalfInning', icon: 'skip-next', action: endHalfInning },
    ...(canStartTiebreaker(state)
      ? [
          {
            label: 'tiebreaker',
            icon: 'fast-forward',
            action: () => navigator.push('baseballTiebreaker', { gameId }),
          } as const,
        ]
      : []),
    {
      label: 'support',
      icon: 'help',
      action: () => openPage(isSoftballTeam(state) ? softBallPBPHelpURL : baseBallPBPHelpURL),
    },
  ];
}
