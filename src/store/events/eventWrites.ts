import { multipart } from '@/api/multipart';
import type { EventRecord, PublishLevel } from '@/api/records';
import { del, post, put } from '@/api/rest';
import { askForReview } from '@/platform/review';
import type { Actions, RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';
import { eventPath, team, teamPath } from '../shared/subjects';
import { changedEvent, newEvent, newGame } from './eventForm';
import { event } from './eventTable';
import { chosenLevel } from './publishLevel';

function keepLevel({ currentTeam, auth }: RootState, level: PublishLevel, actions: Actions) {
  chosenLevel.save(level, currentTeam.id, auth.user?.id);
  actions.setDefaultPublishLevel(level);
}

/** What was picked for the form that has been saved. */
function clearPicks(actions: Actions) {
  actions.clearFiles();
  actions.clearTeamMembers();
  actions.clearOpponentMembers();
}

/** What every change of an event touches. */
function reloadLists(actions: Actions) {
  actions.fetchUpcomingEvents();
  actions.fetchFeedUpcomingEvents();
  actions.fetchUnrespondedEvents();
  actions.fetchPastEvents();
}

export const createEvent = (): Thunk =>
  write(event, {
    begin: 'CREATE',
    need: team,
    send: (s) => post(teamPath(s, 'events'), multipart(newEvent(s))),
    input: (s) => [s.event.formData, s.files.data],
    clearForm: (actions) => {
      actions.clearEvent();
      clearPicks(actions);
      actions.resetEventRepetitionSettings();
    },
    then: (record, actions, _, s) => {
      const isGame = record.eventType === 'game';
      actions.fetchEvents();
      actions.fetchMyTeams();
      reloadLists(actions);
      keepLevel(s, s.event.formData.publishLevel, actions);
      if (isGame && s.currentTeam.sportType === 'individual') actions.fetchScoreSettingIfNeeded(record.id);
      if (s.eventRepetitionSettings.data.isRepetition) actions.refreshPosts(); // the server posts each of them
      if (isGame) actions.fetchRecentEndGames();
      void askForReview('createdEvent', {
        screen: 'event',
        team: s.currentTeam,
        user: s.auth.user ?? {},
        isGoodTime: (count) => count > 1 || isComplete(record),
      });
    },
  });

/** Its maker knows the app well. */
const isComplete = ({ title, location, eventType, opponent, season, tournament }: EventRecord) =>
  !!title && !!location && (eventType !== 'game' || (!!opponent && !!season && !!tournament));

/** For a score that is kept of a game which isn't in the schedule yet. */
export const createGame = (canUseGeneralScorePBP = false): Thunk =>
  write(event, {
    begin: 'CREATE',
    need: team,
    send: (s) => post(teamPath(s, 'events'), multipart(newGame(s))),
    then: (_, actions) => {
      reloadLists(actions);
      actions.fetchScore(undefined, undefined, canUseGeneralScorePBP);
    },
  });

export const updateEvent = (): Thunk =>
  write(event, {
    begin: 'UPDATE',
    need: team,
    send: (s) => put(eventPath(s), multipart(changedEvent(s))),
    input: (s) => [s.event.formData, s.files.data],
    clearForm: clearPicks,
    then: (record, actions, dispatch, s) => {
      const { data, formData, defaultPublishLevel } = s.event;
      dispatch(reloadPage(data.id));
      actions.fetchEvents();
      reloadLists(actions);
      actions.fetchScores();
      const isChosen = formData.publishLevel !== data.publishLevel;
      keepLevel(s, isChosen ? formData.publishLevel : defaultPublishLevel, actions);
      if (record.eventType === 'game') actions.fetchRecentEndGames();
    },
  });

/** All that the event's own page shows, if it is still that event's. */
const reloadPage =
  (id: number): Thunk<void> =>
  (_, getState, actions) => {
    if (getState().event.data.id !== id) return;
    actions.fetchEvent();
    actions.fetchAttendance(id);
    actions.fetchMyFamilyAttendances(id);
    actions.fetchEventDayWeather(id);
    actions.fetchEventHourWeather(id);
  };

/** `index` is its row where it was chosen from a list: the rows then go at once. */
export const deleteEvent = ({ id, eventType }: EventRecord, index = -1): Thunk =>
  write(event, {
    need: team,
    send: (s) => del(eventPath(s, '', id)),
    ok: 'DELETE_SUCCESS',
    fail: 'DELETE_FAIL',
    then: (_, actions, dispatch) => {
      if (index < 0) {
        actions.refreshUpcomingEvents();
        actions.fetchFeedUpcomingEvents();
        actions.refreshUnrespondedEvents();
        actions.refreshPastEvents();
      } else dispatch(dropRows(id));
      actions.fetchScores();
      actions.fetchEvents();
      actions.fetchMyTeams();
      actions.dissociateAlbumFilesAndEvent(id);
      actions.dissociateAlbumFileEvent(id);
      if (eventType !== 'game') return;
      actions.fetchRecentCreatedFinalScore();
      actions.fetchRecentEndGames();
      actions.fetchStats();
    },
  });

const dropRows =
  (id: number): Thunk<void> =>
  (_, getState, actions) => {
    const { upcomingEvents, unrespondedEvents, pastEvents } = getState();
    const drop = ({ data }: { data: EventRecord[] }, remove: (index: number) => unknown) => {
      const index = data.findIndex((row) => row.id === id);
      if (index >= 0) remove(index);
    };
    drop(upcomingEvents, actions.deleteUpcomingEvent);
    actions.deleteFeedUpcomingEvent(id);
    drop(unrespondedEvents, actions.deleteUnrespondedEvent);
    drop(pastEvents, actions.deletePastEvent);
  };
