import type { EventRecord } from '@/api/records';
import { storage } from '@/api/storage';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';

/** Where a view lies, as measured. */
export interface TargetFrame {
  x: number;
  y: number;
  width: number;
  height: number;
  pageX: number;
  pageY: number;
}
/** Which hints an event's page is to give. */
export type EventCoachMarkType = 'none' | 'media_upload' | 'attendee' | 'both';

const nowhere: TargetFrame = { x: 0, y: 0, width: 0, height: 0, pageX: 0, pageY: 0 };
const initial = () => ({
  /** The tour of the home screen is on. */
  isCoachMarks: false,
  displayEventCoachMarks: 'none' as EventCoachMarkType,
  addEventPosition: nowhere,
  /** Without a height it has not been measured yet. */
  nonReplyPosition: nowhere,
  /** The introduction to events has been shown in this run: the hints wait for the next. */
  eventWelcomeTutorialOpening: false,
  loading: false,
  loaded: true,
  isShowingDrawerCoachMarksIOS: false,
});

const coachmarks = slice('coachmarks', initial, {
  SHOW_COACH_MARKS: { isCoachMarks: true },
  HIDE_COACH_MARKS: { isCoachMarks: false },
  SET_POSITION_ADDEVENT: (s, { position }: { position: TargetFrame }) => set(s, { addEventPosition: position }),
  SET_POSITION_NON_REPLY: (s, { position }: { position: TargetFrame }) => set(s, { nonReplyPosition: position }),
  LOAD_EVENT_COACH_MARKS: { loaded: false, loading: true, nonReplyPosition: nowhere },
  SET_DISPLAY_EVENT_COACH_MARKS: (s, { marks }: { marks: EventCoachMarkType }) =>
    set(s, { displayEventCoachMarks: marks, loaded: true, loading: false }),
  EVENT_WELCOME_TUTORIAL_OPENING: (s, { opening }: { opening: boolean }) =>
    set(s, { eventWelcomeTutorialOpening: opening }),
  SET_IS_SHOWING_DRAWER_COACH_MARKS_IOS: (s, { showing }: { showing: boolean }) =>
    set(s, { isShowingDrawerCoachMarksIOS: showing }),
});

export { coachmarks as coachmarksSlice };

export const showCoachMarks = () => coachmarks.SHOW_COACH_MARKS();
export const hideCoachMarks = () => coachmarks.HIDE_COACH_MARKS();
export const setPositionAddEventButton = (position: TargetFrame) => coachmarks.SET_POSITION_ADDEVENT({ position });
export const setNonReplyButtonPosition = (position: TargetFrame) => coachmarks.SET_POSITION_NON_REPLY({ position });
export const eventWelcomeTutorialOpening = (opening: boolean) => coachmarks.EVENT_WELCOME_TUTORIAL_OPENING({ opening });
export const setIsShowingDrawerCoachMarksIOS = (showing: boolean) =>
  coachmarks.SET_IS_SHOWING_DRAWER_COACH_MARKS_IOS({ showing });
const display = (marks: EventCoachMarkType) => coachmarks.SET_DISPLAY_EVENT_COACH_MARKS({ marks });
export const hideEventCoachMarks = () => display('none');

/** Begins the tour of the home screen, once on each phone, when somebody has got their first team. */
export const setShownCoachMarks = (): Thunk => async (dispatch, getState) => {
  const isShown = await storage.get<boolean>('isShownCoachMarks');
  if (getState().team.created === false) return; // it could not be created
  dispatch(isShown ? hideCoachMarks() : showCoachMarks());
  if (!isShown) storage.save('isShownCoachMarks', true);
};

/** How far the hints of event pages have come: true leaves the first of them. */
type Stage = undefined | false | true | 'MEDIA_UPLOAD_SHOWN' | 'ALL_SHOWN';
const STAGE = 'isShownEventCoachMarks';

/** To be called before an event's page opens, with the event where it is known. */
export const getShownEventCoachMarks =
  (event?: Partial<Pick<EventRecord, 'nonrespondentsCount' | 'endsAt'>>): Thunk =>
  async (dispatch) => {
    dispatch(coachmarks.LOAD_EVENT_COACH_MARKS());
    const stage = await storage.get<Stage>(STAGE);
    const isOver = !!event?.endsAt && Date.parse(event.endsAt) < Date.now();
    dispatch(display(due(stage, !!event?.nonrespondentsCount && !isOver)));
  };

function due(stage: Stage, isAnswerMissing: boolean): EventCoachMarkType {
  if (stage === 'ALL_SHOWN') return 'none';
  if (stage === 'MEDIA_UPLOAD_SHOWN') return isAnswerMissing ? 'attendee' : 'none';
  return isAnswerMissing && !stage ? 'both' : 'media_upload';
}

export const setShownUploadMediaCoachMarks = (): Thunk => async (dispatch) => {
  const isLast = (await storage.get<Stage>(STAGE)) === true;
  storage.save(STAGE, isLast ? 'ALL_SHOWN' : 'MEDIA_UPLOAD_SHOWN');
  if (isLast) dispatch(hideEventCoachMarks());
};
export const setShownAttendeeCoachMarks = (): Thunk<void> => (dispatch) => {
  storage.save(STAGE, 'ALL_SHOWN');
  dispatch(hideEventCoachMarks());
};
