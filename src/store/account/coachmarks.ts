import type { EventRecord } from '@/api/records';
import { storage } from '@/api/storage';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';

/** Which coach marks the event screen shows. */
type EventCoachMarkType = 'none' | 'media_upload' | 'attendee' | 'both';

const initial = () => ({
  /** The home screen's tour is running. */
  isCoachMarks: false,
  displayEventCoachMarks: 'none' as EventCoachMarkType,
  /** The events tutorial was shown since the app started, so the coach marks wait for the next start. */
  eventWelcomeTutorialOpening: false,
  loading: false,
  loaded: true,
});

const coachmarks = slice('coachmarks', initial, {
  SHOW_COACH_MARKS: { isCoachMarks: true },
  HIDE_COACH_MARKS: { isCoachMarks: false },
  LOAD_EVENT_COACH_MARKS: { loaded: false, loading: true },
  SET_DISPLAY_EVENT_COACH_MARKS: (s, { marks }: { marks: EventCoachMarkType }) =>
    set(s, { displayEventCoachMarks: marks, loaded: true, loading: false }),
  EVENT_WELCOME_TUTORIAL_OPENING: (s, { opening }: { opening: boolean }) =>
    set(s, { eventWelcomeTutorialOpening: opening }),
});

export { coachmarks as coachmarksSlice };

export const showCoachMarks = () => coachmarks.SHOW_COACH_MARKS();
export const hideCoachMarks = () => coachmarks.HIDE_COACH_MARKS();
export const eventWelcomeTutorialOpening = (opening: boolean) => coachmarks.EVENT_WELCOME_TUTORIAL_OPENING({ opening });
const showEventMarks = (marks: EventCoachMarkType) => coachmarks.SET_DISPLAY_EVENT_COACH_MARKS({ marks });
export const hideEventCoachMarks = () => showEventMarks('none');

/** Starts the home screen's tour, once per device, when the user gets their first team. */
export const setShownCoachMarks = (): Thunk => async (dispatch, getState) => {
  const isShown = await storage.get<boolean>('isShownCoachMarks');
  if (getState().team.created === false) return; // creating the team failed
  dispatch(isShown ? hideCoachMarks() : showCoachMarks());
  if (!isShown) storage.save('isShownCoachMarks', true);
};

/** Which event coach marks have been shown. `true` means that only the media upload mark is still to come. */
type Stage = undefined | false | true | 'MEDIA_UPLOAD_SHOWN' | 'ALL_SHOWN';
const STAGE_KEY = 'isShownEventCoachMarks';

/** Call before opening an event's screen. Pass the event if it is already loaded. */
export const getShownEventCoachMarks =
  (event?: Partial<Pick<EventRecord, 'nonrespondentsCount' | 'endsAt'>>): Thunk =>
  async (dispatch) => {
    dispatch(coachmarks.LOAD_EVENT_COACH_MARKS());
    const stage = await storage.get<Stage>(STAGE_KEY);
    const isOver = !!event?.endsAt && Date.parse(event.endsAt) < Date.now();
    dispatch(showEventMarks(marksToShow(stage, !!event?.nonrespondentsCount && !isOver)));
  };

function marksToShow(stage: Stage, hasNonrespondents: boolean): EventCoachMarkType {
  if (stage === 'ALL_SHOWN') return 'none';
  if (stage === 'MEDIA_UPLOAD_SHOWN') return hasNonrespondents ? 'attendee' : 'none';
  return hasNonrespondents && !stage ? 'both' : 'media_upload';
}

export const setShownUploadMediaCoachMarks = (): Thunk => async (dispatch) => {
  const isLast = (await storage.get<Stage>(STAGE_KEY)) === true;
  storage.save(STAGE_KEY, isLast ? 'ALL_SHOWN' : 'MEDIA_UPLOAD_SHOWN');
  if (isLast) dispatch(hideEventCoachMarks());
};
export const setShownAttendeeCoachMarks = (): Thunk<void> => (dispatch) => {
  storage.save(STAGE_KEY, 'ALL_SHOWN');
  dispatch(hideEventCoachMarks());
};
