/*
 * Lets the user choose the game's publish level and saves it from the top bar. The level lives in
 * the store's event form: the modal writes it there, and `save` runs `send`, which updates the
 * privacy of the game with this `gameId`. `finish` is passed as `onSaved` and leads either to a
 * scoring page or to the completion dialog. From that dialog, both buttons reset the navigation to
 * the scores.
 */
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ModalBox } from '@/components/dialogs/ModalBox';
import { Icon } from '@/components/icons/Icon';
import { Form } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import { t } from '@/i18n/t';
import { getProgress, isPlayByPlay } from '@/navigation/keepScoreSteps';
import { loadScore } from '@/navigation/openers/openScore';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { EditPublishStatusModal } from '@/screens/shared/publishing/EditPublishStatusModal';
import { SharingSection } from '@/screens/shared/publishing/SharingSection';
import { sportFamily } from '@/sports/families';
import { useStore } from '@/store/kit/hooks';
import { useTheme } from '@/theme/theme';
import { type SavedGameParams, useSavedGame } from './useSavedGame';

/** The last step: saves who can see the game. Then live scoring begins, or the wizard is complete. */
export const KeepScoreSharingOption: Screen<SavedGameParams> = (context) => {
  const { actions, getState, navigator, route } = context;
  const { gameId, score } = useSavedGame(context);
  const { mainText } = useTheme();
  const level = useStore(({ event }) => event.formData.publishLevel);
  const [isChoosingLevel, setChoosingLevel] = useState(false);
  // Set only by `finish`. Closing the dialog clears it and leaves the user on this page, where
  // saving again runs `finish` again.
  const [isComplete, setComplete] = useState(false);

  // The innings check comes first, so a sport with innings goes to `baseballScore` whatever
  // `isPlayByPlay` says. Otherwise play-by-play goes to the mode selection, and any other game
  // opens the dialog. State is read here, at the time of the call, not at render.
  function finish() {
    const state = getState();
    if (sportFamily(state.currentTeam).hasInnings) return navigator.push('baseballScore', { gameId });
    return isPlayByPlay(state) ? navigator.push('generalSportsModeSelectScore', { gameId }) : setComplete(true);
  }
  const { save } = useSave({
    keys: ['event', 'teamMembers.players', 'opponentMembers.players', 'scoreForm'], // of all steps: it completes them
    closes: 'never',
    send() {
      // Puts away a keyboard that is still open, which would otherwise stay up during the save.
      Keyboard.dismiss();
      return actions.updateEventPrivacy(gameId);
    },
    onSaved: finish,
  });
  useTopBar({ onPressAction: save });

  // Loading is started but not awaited, so the navigation changes at once and the score may still
  // be on its way when its page opens.
  function viewScore() {
    void loadScore(context, gameId);
    return navigator.resetTo('scores', ['score']);
  }
  return (
    <>
      <PageHeader
        title="eventForm.publishStatus.section"
        step={getProgress(route.name)}
        onHelp={() => void navigator.push('scoreSharingOption')}
      />
      <Form>
        <SharingSection navigator={navigator} onChooseLevel={() => setChoosingLevel(true)} />
      </Form>
      {isChoosingLevel && (
        <EditPublishStatusModal
          title="editPublishStatusModal.event.title"
          level={level}
          onChange={(next) => actions.change('event.formData.publishLevel', next)}
          onClosed={() => setChoosingLevel(false)}
        />
      )}
      <ModalBox
        isOpen={isComplete}
        image={<Icon name="KolvaneLogo" size={80} color={mainText} style={{ alignSelf: 'center' }} />}
        title={t(score?.new ? 'label.gameWithoutScore' : 'keepScoreComplateMakingScore')}
        onClose={() => setComplete(false)}
      >
        <Button text="keepScoreViewCreatedScore" onPress={viewScore} />
        <Button type="flat" text="keepScorebackToScoreTop" onPress={() => navigator.resetTo('scores')} />
      </ModalBox>
    </>
  );
};
