import { isPassing } from '@/api/errors';
import { multipart } from '@/api/multipart';
import type { ContentPublicLevel, EventRecord } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { trackAttribution } from '@/platform/attribution';
import { askForReview } from '@/platform/storeReview';
import { editRecord, hasFileChanges, replaceStoredFiles } from '../kit/editRecord';
import { isSame, mergeOwnRows } from '../kit/merge';
import type { ReadReply } from '../kit/request';
import type { RequestContext } from '../kit/requestContext';
import type { Actions, Dispatch, RootState } from '../kit/types';
import { type SendInfo, type WriteThunk, write } from '../kit/write';
import { deleteRecord, replaceRows, replaceValues } from '../kit/writeRecipes';
import { currentEventId, currentTeamId, eventPath, teamPath } from '../shared/paths';
import {
  changedPlayers,
  checkSideHasRoom,
  type Entry,
  loadedPlayersOf,
  membersOf,
  pickVersions,
  playerOf,
  playersRecord,
} from '../shared/playersSaves';
import { eventRecord } from '../shared/recordNames';
import {
  changedEvent,
  type EventForm,
  newEvent,
  newEventType,
  newGame,
  type PlayerFields,
  pickedPlayers,
  quietlyChangedEvent,
  toEventForm,
} from './eventForm';
import { event } from './eventSlice';
import { findSentEvents } from './findSentEvents';
import { storedPublishLevel } from './publishLevel';
import { readPlayers } from './readPlayers';

function saveDefaultLevel({ currentTeam, auth }: RootState, level: ContentPublicLevel, actions: Actions) {
  storedPublishLevel.save(level, currentTeam.id, auth.user?.id);
  actions.setDefaultPublishLevel(level);
}

/** The lists of members stay: a page beneath may show them. */
function clearPicks(actions: Actions) {
  actions.clearFiles();
  actions.setSelectedPlayers([]);
  actions.setSelectedOpponentPlayers([]);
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

export const createEvent = (): WriteThunk<EventRecord> =>
  write(event, {
    begin: 'CREATE',
    need: currentTeamId,
    input: formInput,
    failureText: formFailureText,
    changes: 'event',
    draft: 'event.formData',
    with: { keepsOpenEvent: true },
    find: findSentEvent,
    send: (s, readReply, info) => (info.mayBeStored ? postEventAgain : postEvent)(s, readReply, info),
    clearForm: (actions) => {
      actions.clearEvent();
      clearPicks(actions);
      actions.resetEventRepetitionSettings();
    },
    then: (record, actions, _, s) => {
      saveDefaultLevel(s, s.event.formData.publishLevel, actions);
      if (record.eventType === 'game' && s.currentTeam.sportType === 'individual')
        actions.fetchScoreSettingIfNeeded(record.id);
      trackAttribution('CREATE_EVENT');
      void askForReview('createdEvent', {
        screen: 'event',
        team: s.currentTeam,
        user: s.auth.user ?? {},
        isGoodTime: (count) => count > 1 || isComplete(record),
      });
    },
  });
const findSentEvent = async (s: RootState, readReply: ReadReply, info: SendInfo) =>
  info.isUnchanged && (await findSentEvents(s, readReply, info))[0];
const postBy = (toFields: typeof newEvent | typeof newGame) => (s: RootState) =>
  post(teamPath(s, 'events'), multipart(...toFields(s)));
const postEvent = postBy(newEvent);
async function postEventAgain(s: RootState, readReply: ReadReply, info: SendInfo) {
  const { formData, equipment } = s.event;
  const [stored, ...repetitions] = await findSentEvents(s, readReply, info);
  if (!stored) return postEvent(s);
  if (info.isUnchanged) return stored;
  const eventType = newEventType(formData);
  const repeats = repetitions.length || s.eventRepetitionSettings.data.isRepetition;
  const hasSameDays = info.attempts.every((sent) => isSame(daysAndFiles(sent), daysAndFiles(s)));
  if ((repeats && !hasSameDays) || stored.eventType !== eventType) {
    // An update can't change these. The first goes last, because the next attempt finds the others by it.
    for (const { id } of [...repetitions, stored]) await readReply(del(eventPath(s, '', id)));
    return postEvent(s);
  }
  const form = { ...s, event: { ...s.event, formData: { ...formData, eventType, equipment } } };
  // Others may have answered these already.
  for (const { id, startsAt, endsAt } of repetitions) {
    const fields = quietlyChangedEvent(form, { ...form.event.formData, startsAt, endsAt }, pickedPlayers(s));
    await readReply(put(eventPath(s, '', id), multipart(...fields)));
  }
  return put(eventPath(s, '', stored.id), multipart(...changedEvent(replaceStoredFiles(form, stored))));
}
/** What the repetitions of a new event have from its form, and an update of them leaves alone. */
const daysAndFiles = ({ event: { formData }, eventRepetitionSettings, files }: RootState) => [
  [formData.startsAt, formData.endsAt, formData.allDay],
  eventRepetitionSettings.data,
  files.data,
];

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
        ...replaceValues('events/newGame'), // an earlier attempt's "Retry" would make a second game
        changes: 'event',
        draft: 'event.formData',
        with: { sentForm: getState().event.formData },
        find: findSentEvent,
        send: (s, readReply, info) => (info.mayBeStored ? postGameAgain : postGame)(s, readReply, info),
        then: ({ id }, actions) => {
          if (currentEventId(getState()) === id) actions.fetchScore(id, canUseGeneralScorePBP);
          trackAttribution('CREATE_EVENT');
        },
      }),
    );
const postGame = postBy(newGame);
async function postGameAgain(s: RootState, readReply: ReadReply, info: SendInfo) {
  const [stored] = await findSentEvents(s, readReply, info);
  if (!stored) return postGame(s);
  return info.isUnchanged ? stored : put(eventPath(s, '', stored.id), multipart(...changedEvent(s)));
}

type EventWithPlayers = EventForm & Partial<PlayerFields>;
const playersIn = ({ teamMembers, opponentMembers }: EventWithPlayers) =>
  teamMembers && opponentMembers && { teamMembers, opponentMembers };

/** The stored event as its form holds it. The server takes a game of an individual sport only together with its players. */
async function readEvent(s: RootState, readReply: ReadReply, id: number): Promise<EventWithPlayers> {
  const stored = toEventForm(await readReply<EventRecord>(get(eventPath(s, '', id))));
  if (stored.eventType !== 'game' || s.currentTeam.sportType !== 'individual') return stored;
  return { ...stored, ...(await readPlayers(s, readReply, id)) };
}

const toEntries = (ids: number[]) => ids.map((playerId) => ({ playerId }) as Entry);

/** What the form changes about who plays a game of an individual sport, by side. Whom others have added meanwhile stays. */
function picksOf(s: RootState, gameId: number, requests: RequestContext) {
  if (!pickedPlayers(s)) return [];
  const loaded = loadedPlayersOf(s, gameId);
  return (['players', 'opponentPlayers'] as const).map((side) => {
    const field = membersOf[side];
    const versions = pickVersions(requests, gameId, side);
    return {
      side,
      field,
      /** As paths, so that a later save replaces only the players whom it changes too. */
      edits: loaded[side] ? changedPlayers(versions(s)).map((id) => `${field}/${id}`) : [field],
      swaps: replaceRows(playersRecord(gameId, side), versions, playerOf).swaps,
      merge(sent: RootState, ids: number[], isEdited: (path: string) => boolean) {
        const { original, edited } = versions(sent);
        if (!isEdited(field)) return ids;
        if (!loaded[side]) return edited.length ? edited.map(playerOf) : ids;
        const rows = { stored: toEntries(ids), original, edited };
        return mergeOwnRows(rows, playerOf, (id) => isEdited(`${field}/${id}`)).map(playerOf);
      },
    };
  });
}

/** What the writes of the edit form and of the privacy sheet have in common. */
const changeOf = (id: number) =>
  ({
    subject: () => id,
    changes: 'event',
    begin: 'UPDATE',
    need: (s: RootState) => currentTeamId(s) && s.event.formData.id === id,
    then(_: EventRecord, actions: Actions, _dispatch: Dispatch, s: RootState) {
      const { formData, formOriginal } = s.event;
      if (formData.publishLevel !== formOriginal?.publishLevel) saveDefaultLevel(s, formData.publishLevel, actions);
    },
  }) as const;
/** How each save of an edited record finds it and its form. */
const editOptions = (id: number) => ({
  record: () => eventRecord(id),
  form: 'event.formData' as const,
  load: (s: RootState, readReply: ReadReply) => readEvent(s, readReply, id),
  sentCustomFields: Object.values(membersOf),
});

/** Takes out the last players of a side. The event's own multipart body can't hold an empty list. */
async function emptySides(s: RootState, readReply: ReadReply, stored: EventWithPlayers, merged: EventWithPlayers) {
  for (const side of ['players', 'opponentPlayers'] as const)
    if (stored[membersOf[side]]?.length && !merged[membersOf[side]]?.length)
      await readReply(post(eventPath(s, `/${side}`, stored.id), []));
}

/** Saves the form over this event. */
export const updateEvent =
  (id: number): WriteThunk<EventRecord> =>
  (dispatch, getState, _actions, requests) => {
    const picks = picksOf(getState(), id, requests);
    const edits = picks.flatMap((side) => side.edits);
    const edit = editRecord({
      ...editOptions(id),
      customFields: () => Object.fromEntries(edits.map((path) => [path, true])),
      mergeCustom: (s, stored, isEdited) =>
        Object.fromEntries(
          picks.flatMap(({ field, merge }) => (stored[field] ? [[field, merge(s, stored[field], isEdited)]] : [])),
        ),
      hasOtherChanges: hasFileChanges,
      async send(s, { stored, merged, readReply }) {
        for (const { side, field } of picks)
          checkSideHasRoom(s, side, toEntries(stored[field] ?? []), toEntries(merged[field] ?? []));
        await emptySides(s, readReply, stored, merged);
        return put(eventPath(s, '', id), multipart(...changedEvent(s, playersIn(merged))));
      },
    });
    return dispatch(
      write(event, {
        ...changeOf(id),
        input: formInput,
        failureText: formFailureText,
        ...edit,
        swaps: (s) => picks.flatMap((side) => side.swaps(s)),
        clearForm: clearPicks,
        then(record, actions, to, s) {
          changeOf(id).then(record, actions, to, s);
          // They don't follow by themselves while they are in an open form.
          if (edits.length) void actions.reloadGamePlayers(id);
        },
        otherwise(...failed) {
          edit.otherwise(...failed);
          const [error, actions] = failed;
          if (edits.length && !isPassing(error)) void actions.reloadGamePlayers(id);
        },
      }),
    );
  };

/** Saves who can see this event, and the message to followers, as the form has them. Nobody is notified. */
export const updateEventPrivacy = (id: number): WriteThunk<EventRecord> =>
  write(event, {
    ...changeOf(id),
    input: ({ event: { formData } }) => [formData.publishLevel, formData.messageToFollowers],
    failureText: ({ event }) => t('notSaved.eventPrivacy', { title: event.formData.title }),
    ...editRecord({
      ...editOptions(id),
      fields: ['publishLevel', 'messageToFollowers'],
      async send(s, { stored, merged, readReply }) {
        await emptySides(s, readReply, stored, merged); // somebody else may have done that at the same moment
        return put(eventPath(s, '', id), multipart(...quietlyChangedEvent(s, merged, playersIn(merged))));
      },
    }),
  });

/** `keepsIfScored`: its user was only asked about the event, so it stays if somebody has entered a score meanwhile. */
export const deleteEvent = (
  { id, title }: Pick<EventRecord, 'id' | 'title'>,
  { keepsIfScored = false } = {},
): WriteThunk =>
  write(event, {
    subject: () => id,
    failureText: () => t('notDeleted.event', { title }),
    ...deleteRecord('event', eventRecord(id)),
    need: currentTeamId,
    async send(s, readReply) {
      if (keepsIfScored) {
        const { scoreId } = await readReply.first(() => readReply<EventRecord>(get(eventPath(s, '', id))));
        if (scoreId.Int64) throw { code: 409, message: t('label.resultChanged') };
      }
      return del(eventPath(s, '', id));
    },
    ok: 'DELETE_SUCCESS',
    fail: 'DELETE_FAIL',
  });
