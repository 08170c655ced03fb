import { multipart } from '@/api/multipart';
import type { ContentPublicLevel, EventRecord, GameOpponentPlayer, GamePlayer } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { trackAttribution } from '@/platform/attribution';
import { askForReview } from '@/platform/storeReview';
import { shallowEqual } from '@/utils/shallowEqual';
import { editRecord, hasFileChanges, withoutStoredFiles } from '../kit/editRecord';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import type { ReadReply } from '../kit/request';
import type { Actions, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentEventId, currentTeamId, eventPath, teamPath } from '../shared/paths';
import { changedEvent, newEvent, newEventType, newGame, type PlayerFields, quietlyChangedEvent } from './eventForm';
import { event } from './eventSlice';
import { findSentEvents, toSentEvent } from './findSentEvents';
import { storedPublishLevel } from './publishLevel';

function saveDefaultLevel({ currentTeam, auth }: RootState, level: ContentPublicLevel, actions: Actions) {
  storedPublishLevel.save(level, currentTeam.id, auth.user?.id);
  actions.setDefaultPublishLevel(level);
}

function clearPicks(actions: Actions) {
  actions.clearFiles();
  actions.clearTeamMembers();
  actions.clearOpponentMembers();
}

function reloadLists(actions: Actions) {
  actions.fetchUpcomingEvents();
  actions.fetchFeedUpcomingEvents();
  actions.fetchUnrespondedEvents();
  actions.fetchPastEvents();
}

const formInput = ({ event, files, teamMembers, opponentMembers, eventRepetitionSettings }: RootState) => [
  event.formData,
  event.notifyTeam,
  event.equipment,
  eventRepetitionSettings.data,
  files.data,
  teamMembers.players,
  opponentMembers.players,
];
const formFailureText = ({ event }: RootState) => t('notSaved.event', { title: event.formData.title });

export const createEvent = (): WriteThunk<EventRecord> => (dispatch, getState) =>
  dispatch(
    write(event, {
      begin: 'CREATE',
      need: currentTeamId,
      input: formInput,
      failureText: formFailureText,
      with: { keepsOpenEvent: true, sentEvent: toSentEvent(getState(), formInput(getState())) },
      send: (s, readReply) => (s.event.sentEvents!.length > 1 ? postEventAgain(s, readReply) : postEvent(s)),
      resend: postEventAgain,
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
        actions.setActivityOutdated();
        saveDefaultLevel(s, s.event.formData.publishLevel, actions);
        if (isGame && s.currentTeam.sportType === 'individual') actions.fetchScoreSettingIfNeeded(record.id);
        if (s.eventRepetitionSettings.data.isRepetition) actions.refreshPosts(); // the server posts each of them
        if (isGame) actions.fetchRecentEndGames();
        trackAttribution('CREATE_EVENT');
        void askForReview('createdEvent', {
          screen: 'event',
          team: s.currentTeam,
          user: s.auth.user ?? {},
          isGoodTime: (count) => count > 1 || isComplete(record),
        });
      },
    }),
  );
const postEvent = (s: RootState) => post(teamPath(s, 'events'), multipart(...newEvent(s)));
async function postEventAgain(s: RootState, readReply: ReadReply) {
  const { formData, equipment, sentEvents = [] } = s.event;
  const [stored, ...repetitions] = await findSentEvents(s, readReply);
  if (!stored) return postEvent(s);
  if (sentEvents.every(({ input }) => shallowEqual(input, formInput(s)))) return stored;
  // The user has changed the form since that attempt.
  const eventType = newEventType(formData);
  if (repetitions.length || s.eventRepetitionSettings.data.isRepetition || stored.eventType !== eventType) {
    // An update can't change these. The first goes last, because the next attempt finds the others by it.
    for (const { id } of [...repetitions, stored]) await readReply(del(eventPath(s, '', id)));
    return postEvent(s);
  }
  const form = { ...s, event: { ...s.event, formData: { ...formData, eventType, equipment } } };
  return put(eventPath(s, '', stored.id), multipart(...changedEvent(withoutStoredFiles(form, stored))));
}

/** Filling in every field counts as a good moment to ask for a store review. */
const isComplete = ({ title, location, eventType, opponent, season, tournament }: EventRecord) =>
  !!title && !!location && (eventType !== 'game' || (!!opponent && !!season && !!tournament));

/** Creates the game of a score that is being kept for a game not yet in the schedule. */
export const createGame =
  (canUseGeneralScorePBP = false): WriteThunk<EventRecord> =>
  (dispatch, getState) =>
    dispatch(
      write(event, {
        begin: 'CREATE',
        need: currentTeamId,
        input: formInput,
        failureText: 'createGameFail',
        overwrites: () => 'events/newGame', // an earlier attempt's "Retry" would make a second game
        with: { keepsForm: true, sentEvent: toSentEvent(getState(), formInput(getState())) },
        // The form also misses the id of a game whose reply came while a link covered the wizard.
        send: (s, readReply) => (s.event.sentEvents!.length > 1 ? postGameAgain(s, readReply) : postGame(s)),
        resend: postGameAgain,
        then: ({ id }, actions, _, { currentTeam }) => {
          actions.fetchEvents();
          if (!currentTeam.hasCreatedEvent) actions.fetchMyTeams(); // updates `hasCreatedEvent`
          reloadLists(actions);
          if (currentEventId(getState()) === id) actions.fetchScore(id, undefined, canUseGeneralScorePBP);
          trackAttribution('CREATE_EVENT');
        },
      }),
    );
const postGame = (s: RootState) => post(teamPath(s, 'events'), multipart(...newGame(s)));
async function postGameAgain(s: RootState, readReply: ReadReply) {
  const [stored] = await findSentEvents(s, readReply);
  // The user may have changed the form since that attempt.
  return stored ? put(eventPath(s, '', stored.id), multipart(...changedEvent(s))) : postGame(s);
}

const readEvent = (s: RootState, readReply: ReadReply, id: number) => readReply<EventRecord>(get(eventPath(s, '', id)));

/** Saves the form, which must hold a copy of this event. */
export const updateEvent = (id: number): WriteThunk<EventRecord> =>
  write(event, {
    subject: () => id,
    input: formInput,
    failureText: formFailureText,
    begin: 'UPDATE',
    need: (s) => currentTeamId(s) && s.event.formData.id === id,
    ...editRecord({
      record: () => `events/${id}`,
      form: 'event.formData',
      original: ({ event }) => event.formOriginal ?? event.data,
      readsFirst: true,
      hasOtherChanges: (s) => hasFileChanges(s) || s.currentTeam.sportType === 'individual', // its players
      load: (s, readReply) => readEvent(s, readReply, id),
      send: (s) => put(eventPath(s, '', id), multipart(...changedEvent(s))),
    }),
    clearForm: clearPicks,
    then: (record, _, dispatch, s) => dispatch(afterUpdate(record, s.event.data.publishLevel)),
  });

type Privacy = Pick<EventRecord, 'publishLevel' | 'messageToFollowers'>;

/**
 * Changes who can see an event. The server takes events only whole, so it is read first: the caller's copy may be
 * older than the last edit.
 */
export function updateEventPrivacy(
  { id, title, publishLevel }: EventRecord,
  privacy: Privacy,
): WriteThunk<EventRecord> {
  return write(event, {
    subject: () => id,
    input: () => [privacy.publishLevel, privacy.messageToFollowers],
    failureText: () => t('notSaved.eventPrivacy', { title }),
    record: () => `events/${id}`,
    overwrites: () => [`events/${id}/publishLevel`, `events/${id}/messageToFollowers`],
    begin: 'UPDATE',
    need: currentTeamId,
    async send(s, readReply) {
      const stored = await readEvent(s, readReply, id);
      const hasPlayers = stored.eventType === 'game' && s.currentTeam.sportType === 'individual';
      const players = hasPlayers ? await storedPlayers(s, readReply, id) : undefined;
      return put(eventPath(s, '', id), multipart(...quietlyChangedEvent({ ...stored, ...privacy }, players)));
    },
    then: (record, _, dispatch) => dispatch(afterUpdate(record, publishLevel)),
  });
}

async function storedPlayers(s: RootState, readReply: ReadReply, id: number): Promise<PlayerFields> {
  const [own, others] = await Promise.all([
    readReply<GamePlayer[]>(get(eventPath(s, '/players', id))),
    readReply<GameOpponentPlayer[]>(get(eventPath(s, '/opponentPlayers', id))),
  ]);
  return { teamMembers: own.map((it) => it.playerId), opponentMembers: others.map((it) => it.playerId) };
}

const afterUpdate =
  ({ id, eventType, publishLevel }: EventRecord, previousLevel: ContentPublicLevel): Thunk<void> =>
  (_, getState, actions) => {
    if (currentEventId(getState()) === id) {
      actions.fetchEvent(id);
      actions.fetchAttendance(id);
      actions.fetchMyFamilyAttendances(id);
      actions.fetchEventDayWeather(id);
      actions.fetchEventHourWeather(id);
      // The form saves the players too, and the game's score screen shows them.
      if (getState().players.subject === id) actions.fetchPlayersByGameId(id);
      if (getState().opponentPlayers.subject === id) actions.fetchOpponentPlayersByGameId(id);
    }
    actions.fetchEvents();
    reloadLists(actions);
    actions.fetchScores();
    if (publishLevel !== previousLevel) saveDefaultLevel(getState(), publishLevel, actions);
    if (eventType !== 'game') return actions.setStatsOutdated(); // its season may have changed, and with it who attended
    actions.fetchRecentEndGames();
    actions.reloadStats();
  };

/** With `index`, its place in a list, its rows are removed from the lists; without, the lists are loaded again. */
export const deleteEvent = ({ id, eventType, title }: EventRecord, index = -1): WriteThunk =>
  write(event, {
    subject: () => id,
    input: () => [],
    failureText: () => t('notDeleted.event', { title }),
    overwrites: () => `events/${id}`,
    need: currentTeamId,
    send: (s) => del(eventPath(s, '', id)),
    resend: (s) => ignoreNotFound(del(eventPath(s, '', id))),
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
      if (eventType !== 'game') return actions.setStatsOutdated();
      actions.fetchRecentCreatedFinalScore();
      actions.fetchRecentEndGames();
      actions.reloadStats();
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
