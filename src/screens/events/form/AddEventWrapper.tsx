/*
 * Offers the form for a new event and, for teams in Japan, a switch to the match offer form. Both
 * forms share the store's one list of picked files, so the files of the form out of view are
 * parked in otherFormFiles and swapped on each switch. The prepare step resets everything before
 * the form is filled. Saving an event goes through one save function, used by the top bar and by
 * the followers pop-up.
 */
import { useContext, useEffect } from 'react';
import { View } from 'react-native';
import type { EventRecord } from '@/api/records';
import { type PickerHost, PickerHostContext } from '@/components/media/PickerHost';
import { SegmentControl } from '@/components/tabs/SegmentControl';
import { Embedded } from '@/navigation/Embedded';
import type { Screen, ScreenContext, ScreenProps } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { ActiveForm } from '@/store/shared/activeForm';
import { isJPTeam } from '@/store/shared/selectors';
import { column } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { AddEvent } from './EventForm';
import { FollowersPop } from './FollowersPop';
import { saveOrAsk } from './saveOrAsk';
import { useEventForm } from './useEventForm';

interface AddEventParams {
  /** Puts initial values into the empty form. */
  fill?: () => unknown;
  /** Shows the new event to its user. */
  onSaved?: (event: EventRecord) => unknown;
}

/** The form of a new event or game. */
export const AddEventWrapper: Screen<AddEventParams> = (props) => {
  const { actions } = props;
  const s = useStyles();
  useEventForm(props);
  // The void makes the effect return nothing; React would take a returned value for a cleanup
  // function.
  useEffect(() => void actions.getShownRepetitionSettingsBadge(), [actions]);

  const canOffer = useStore(isJPTeam);
  const activeForm = useStore((state) => state.activeForm);
  const isOffer = activeForm === ActiveForm.MatchOffer;
  // The forms below get a wrapped picker, which remembers the form that was active when it was
  // made.
  const picker = useContext(PickerHostContext);
  return (
    <View style={s.page}>
      {canOffer && <FormSwitch isOffer={isOffer} {...props} />}
      <PickerHostContext value={pickerFor(activeForm, picker, props)}>
        {isOffer ? <Embedded {...props} component="MatchOfferTab" /> : <NewEvent {...props} />}
      </PickerHostContext>
    </View>
  );
};
// The order matters: the clearing comes first, or it would wipe the values that fill puts in, and
// the form data is read after fill to see them.
AddEventWrapper.prepare = ({ actions, getState, route }) => {
  actions.clearEventForm();
  actions.clearMatchOfferFormData();
  actions.clearFiles();
  actions.reset('otherFormFiles');
  actions.resetEventRepetitionSettings();
  actions.setSelectedPlayers([]);
  actions.setSelectedOpponentPlayers([]);
  actions.change('activeForm', ActiveForm.Event);
  route.fill?.();
  const { eventType, isGame } = getState().event.formData;
  // Applies just when fill left the choice open; an explicit false stays.
  if (eventType === 'game' && isGame === undefined) actions.change('event.formData.isGame', true);
};

/**
 * Builds the state as it would be with the other form in view. The active form's slices go back to
 * their unedited values, so what still differs is the other form's edits. With the event form
 * active and the offer's files parked, those parked files become the current ones, the event data
 * is reset and the match offer keeps its edits.
 */
function turnToOther(edited: RootState, unedited: RootState): RootState {
  const { event, eventRepetitionSettings, teamMembers, opponentMembers, matchOffer, files } = unedited;
  const isOffer = edited.activeForm === ActiveForm.MatchOffer;
  return {
    ...edited,
    ...(isOffer ? { matchOffer } : { event, eventRepetitionSettings, teamMembers, opponentMembers }),
    activeForm: isOffer ? ActiveForm.Event : ActiveForm.MatchOffer,
    files: { ...files, data: edited.otherFormFiles },
    otherFormFiles: unedited.files.data,
  };
}

/** Opens the event form or the match offer form. Each keeps the files that were picked for it. */
function openForm(form: number, { actions, getState }: ScreenContext) {
  // Both lists are read before either is overwritten. With A in files and B parked, the switch
  // leaves B in files and A parked.
  const { activeForm, files, otherFormFiles } = getState();
  // Without this, opening the form already in view would swap in the other form's files.
  if (form === activeForm) return;
  actions.change('activeForm', form);
  actions.change('otherFormFiles', files.data);
  actions.clearFiles();
  if (otherFormFiles.length) actions.receiveFiles(otherFormFiles);
}

/** Gives the files to the form for which they are picked. The other may be in view by the time they come. */
const pickerFor = (form: number, { pickFiles }: PickerHost, context: ScreenContext): PickerHost => ({
  pickFiles(open, onPick, field) {
    const give = (files: Parameters<typeof onPick>[0]) => {
      // Read before the switch below changes it, so that the user can be returned to the form in
      // view.
      const { activeForm } = context.getState();
      // If files picked for the event arrive while the offer is in view, the event form is opened,
      // takes them, and the offer is opened again. If the right form is in view, both calls do
      // nothing.
      openForm(form, context);
      onPick(files);
      openForm(activeForm, context);
    };
    return pickFiles(open, give, field);
  },
});

/** Switches between the two. */
function FormSwitch({ isOffer, ...context }: { isOffer: boolean } & ScreenContext) {
  const s = useStyles();
  // The parked files belong to the form out of view, so the check for unsaved input needs
  // turnToOther to look at that form too.
  useOwnForm(['otherFormFiles'], { turnToOther });
  const offer = () => {
    openForm(ActiveForm.MatchOffer, context);
    void addUserActivity('addEvent', 'addEvent/SegmentControl', 'AddMatchOffer', ActionType.Tap);
  };
  return (
    <View style={s.bar}>
      <SegmentControl
        items={[
          { title: 'event', selected: !isOffer, onPress: () => openForm(ActiveForm.Event, context) },
          { title: 'matchmaking.form.tab', selected: isOffer, onPress: offer },
        ]}
      />
    </View>
  );
}

function NewEvent({ route, ...context }: ScreenProps<AddEventParams>) {
  const { actions } = context;
  // Players matter only for a game in an individual sport, so the two member lists are not fetched
  // otherwise. Turning the event into a game later triggers the fetch.
  const hasPlayers = useStore(({ currentTeam, event }) => isIndividual(currentTeam) && !!event.formData.isGame);
  useEffect(() => {
    if (!hasPlayers) return;
    void actions.fetchTeamMembers();
    void actions.fetchOpponentMembers();
  }, [actions, hasPlayers]);

  const { save } = useSave({
    keys: ['event', 'files', 'teamMembers.players', 'opponentMembers.players', 'eventRepetitionSettings', 'activeForm'],
    // Both badges are marked as shown before the event is created, whatever becomes of the
    // request.
    send() {
      actions.setShownReminderSettingsBadge();
      actions.setShownRepetitionSettingsBadge();
      return actions.createEvent();
    },
    onSaved: route.onSaved,
  });
  // The press does not save directly: saveOrAsk is handed the save and decides when to call it.
  // The pop-up below gets the same function.
  useTopBar({ right: [{ text: 'saveNavButton' }], onPressAction: () => saveOrAsk(context, save) });
  return (
    <>
      <AddEvent {...context} />
      <FollowersPop onSave={save} {...context} />
    </>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  bar: { ...column, paddingHorizontal: 16, paddingVertical: 10, backgroundColor: colors.content },
}));
