import type { PublishLevel } from '@/api/records';
import { snackbar } from '@/components/snackbar';
import { LevelEditor } from '@/screens/kit/publishing/LevelEditor';
import { LevelSheet } from '@/screens/kit/publishing/LevelSheet';
import type { Screen, Walker } from '@/screens/kit/screen';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/use';
import { type Subject, sharingOptions } from './SharingOptions';

const sheetOf =
  (of: Subject): Screen =>
  ({ navigator }) => {
    const { publishLevel, messageToFollowers } = useStore(({ event }) => event.data);
    return (
      <LevelSheet
        title={`publishStatus.${of}.title`}
        about={sharingOptions(of)}
        level={publishLevel}
        message={messageToFollowers}
        onClosed={navigator.dismissOverlay}
      />
    );
  };

/** Changes the level of the event on show, and what followers are told with it. */
const editorOf =
  (of: Subject): Screen =>
  (walker) => {
    const { publishLevel, messageToFollowers } = useStore(({ event }) => event.data);
    return (
      <LevelEditor
        title={`editPublishStatusModal.${of}.title`}
        about={sharingOptions(of)}
        level={publishLevel}
        message={messageToFollowers ?? ''}
        onChange={(level) => walker.actions.change('event.formData.publishLevel', level)}
        onSave={(level, message) => save(walker, level, message)}
        onClosed={walker.navigator.dismissOverlay}
      />
    );
  };

/** An event is always sent whole: with what it has, not with what a form given up before has left behind. */
async function save({ actions, getState }: Walker, publishLevel: PublishLevel, messageToFollowers: string) {
  const { data } = getState().event;
  actions.clearFiles();
  if (data.eventType === 'game' && isIndividual(getState().currentTeam)) {
    await Promise.all([actions.fetchPlayers(), actions.fetchOpponentPlayers()]);
    const { players, opponentPlayers } = getState();
    if (!players.loaded || !opponentPlayers.loaded) return snackbar('errorOccurred');
  }
  if (getState().event.data.id !== data.id) return;
  actions.change('event.formData', { ...data, publishLevel, messageToFollowers });
  actions.change('event.notifyTeam', false);
  await actions.updateEvent();
}

export const EventLevel = sheetOf('event');
export const ScoreLevel = sheetOf('score');
export const EditEventLevel = editorOf('event');
export const EditScoreLevel = editorOf('score');

/** Chooses the level for a form that is open. One that hasn't taken the saved event yet takes it now. */
export const ChooseEventLevel: Screen = ({ actions, getState, navigator }) => {
  const level = useStore(({ event }) => event.formData.publishLevel);
  const choose = (next: PublishLevel) => {
    const { data, isEditFormData } = getState().event;
    if (data.id > 0 && !isEditFormData) actions.change('event.formData', data);
    actions.change('event.notifyTeam', false);
    actions.change('event.formData.publishLevel', next);
  };
  return (
    <LevelEditor
      title="editPublishStatusModal.event.title"
      level={level}
      onChange={choose}
      onClosed={navigator.dismissOverlay}
    />
  );
};
