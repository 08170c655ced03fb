// The team's album: photos and videos, their folders, and uploads.

import {
  commentResolvers,
  countComments,
  getLikeSummary,
  likeResolvers,
  removeCommentsAndLikes,
} from '../commentsAndLikes.ts';
import { getWeatherObservation } from '../events/weather.ts';
import { orNotFound } from '../kit/httpError.ts';
import { type PageParams, toConnection } from '../kit/paging.ts';
import type { RequestContext } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';
import { getMemberProfile, getUserProfile } from '../teams/memberQueries.ts';

type AlbumFile = Row<'albumFiles'>;
/**
 * How long a video counts as encoding after its upload.
 */
const ENCODING_MS = 10_000;
const isVideo = ({ originType }: AlbumFile) => originType !== 'image';
/**
 * Worked out from the clock on each call, so no timer or stored status is needed. A photo is ready
 * as soon as sentAt is set; a video sent at 12:00:00 is ready just after 12:00:10. Without sentAt
 * nothing is ready.
 */
const isReady = (file: AlbumFile) =>
  !!file.sentAt && (!isVideo(file) || Date.now() > Date.parse(file.sentAt) + ENCODING_MS);

/**
 * Null when the file's event isn't found. matchesFilter compares against this same result, so a
 * change of shape here also changes what the filters match. Opponent members who no longer exist
 * are dropped from the list.
 */
function getEventMetadata(store: Store, { eventId }: AlbumFile) {
  const event = store.get('events', eventId);
  if (!event) return null;
  const toIdAndName = (row: { id: number; name: string } | undefined) => (row ? { id: row.id, name: row.name } : null);
  const opponent = toIdAndName(store.get('opponents', event.opponentId));
  return {
    ...event,
    location: toIdAndName(store.get('locations', event.locationId)),
    season: toIdAndName(store.get('seasons', event.seasonId)),
    tournament: toIdAndName(store.get('tournaments', event.tournamentId)),
    opponents: opponent ? [opponent] : [],
    opponentMembers: store
      .where('opponentPlayers', { eventId })
      .map(({ opponentPlayer }) => toIdAndName(store.get('opponentMembers', opponentPlayer)))
      .filter((member) => member !== null),
    teamMembers: store
      .where('players', { eventId })
      .map((entry) => ({ id: entry.player, name: getMemberProfile(store, entry.player).name })),
    weatherType: getWeatherObservation(store, event)?.weatherCode.toString() ?? null,
  };
}

/**
 * Builds the API's view of a row. The row is spread first so that the later keys replace its own:
 * the stored thumbnail is a string, the returned one an object or null. A photo is stored with an
 * empty thumbnail and shows its own url instead. Until the file is ready, it has neither thumbnail
 * nor sources.
 */
function toFileRecord(file: AlbumFile, context: RequestContext) {
  const { store } = context;
  const ready = isReady(file);
  return {
    ...file,
    user: { id: file.userId, name: getUserProfile(context, file.userId).name },
    status: ready ? 'Viewable' : 'Encoding',
    sortAt: file.recordedAt,
    thumbnail: ready ? { url: file.thumbnail || file.url } : null,
    sources: ready ? [{ url: file.url }] : [],
    ...getLikeSummary(context, 'file', file.id),
    commentsCount: countComments(store, 'file', file.id),
    metadata: { width: file.width, height: file.height, originType: file.originType, recordedAt: file.recordedAt },
    eventMetadata: getEventMetadata(store, file),
  };
}

interface Filter {
  tag?: string | null;
  event?: Record<string, number | string | null> | null;
}
/** Only the first non-null criterion of `event` applies, such as {locationId: 3} or {weatherType: "1"}. */
function matchesFilter(store: Store, file: AlbumFile, { tag, event }: Filter) {
  // The tag and the event criterion both have to match; an empty tag matches every file.
  if (tag && !file.tags.includes(tag)) return false;
  const [criterion] = Object.entries(event ?? {}).filter(([, value]) => value !== null);
  if (!criterion) return true;
  const linked = getEventMetadata(store, file);
  // A file without an event fails any event criterion, though it can still match by tag alone.
  if (!linked) return false;
  const [name, value] = criterion;
  if (name === 'eventId') return linked.id === value;
  if (name === 'teamMemberId') return linked.teamMembers.some(({ id }) => id === value);
  if (name === 'opponentMemberId') return linked.opponentMembers.some(({ id }) => id === value);
  // Strict comparison, without conversion: weatherType is kept as text in the metadata, so "1"
  // matches and the number 1 doesn't.
  return linked[name as 'eventType' | 'locationId' | 'weatherType'] === value;
}
const sortDate = ({ recordedAt, createdAt }: AlbumFile) => recordedAt ?? createdAt;
/**
 * Oldest first, comparing the dates as text. folderResolver depends on this order to find the
 * latest file of a folder.
 */
const getSortedFiles = ({ store, teamId }: RequestContext) =>
  store.where('albumFiles', { teamId }).sort((a, b) => (sortDate(a) < sortDate(b) ? -1 : 1));
/**
 * Searches by team as well as id, so a file of another team isn't found even when its id is right.
 * The API passes ids as strings, hence Number.
 */
const requireFile = ({ store, teamId }: RequestContext, id: string) =>
  orNotFound(store.find('albumFiles', { teamId, id: Number(id) }));

/** Groups files into folders by the location, opponent, season or tournament of their events. */
const folderResolver =
  (
    table: 'locations' | 'opponents' | 'seasons' | 'tournaments',
    field: 'locationId' | 'opponentId' | 'seasonId' | 'tournamentId',
  ) =>
  ({ pageParam }: { pageParam: PageParams }, context: RequestContext) => {
    const { store } = context;
    // Files without an event, or whose event lacks this field, share group 0. A Map keeps
    // insertion order, so the folder with the oldest file comes first.
    const groups = Map.groupBy(getSortedFiles(context), ({ eventId }) => store.get('events', eventId)?.[field] ?? 0);
    const rows = [...groups].flatMap(([id, files]) => {
      const folder = store.get(table, id);
      // A group holds at least one file, so there is always a last one. The cover may be an
      // earlier file: with a finished photo followed by a video still encoding, lastUpdatedAt
      // comes from the video and the thumbnail from the photo. With no file ready, the thumbnail
      // is empty.
      const last = files.at(-1)!;
      const cover = files.findLast(isReady);
      const summary = {
        thumbnail: cover ? cover.thumbnail || cover.url : '',
        filesCount: files.length,
        lastUpdatedAt: last.updatedAt,
      };
      // Drops a group whose id has no row in the table.
      return folder ? [{ id, name: folder.name, ...summary }] : [];
    });
    return toConnection(rows, pageParam, (row) => row);
  };

interface UpdateFileInput {
  id: string;
  title: string;
  description: string;
  tags: string[];
  publishLevel: 'private' | 'fan';
  eventId?: number | null;
  removeEvent: boolean;
}
function updateFile({ id, eventId, removeEvent, ...rest }: UpdateFileInput, context: RequestContext) {
  // Zero stands for no event, and removeEvent wins over an id: {removeEvent: true, eventId: 7}
  // gives 0. With removeEvent false, 7 gives 7, while null or a missing id gives undefined.
  const linkedEventId = removeEvent ? 0 : (eventId ?? undefined);
  return toFileRecord(
    context.store.update('albumFiles', requireFile(context, id), { ...rest, eventId: linkedEventId }),
    context,
  );
}
function deleteFile({ id }: { id: string }, context: RequestContext) {
  const file = requireFile(context, id);
  // Built before the removals, because the likes and comments that it counts are about to be
  // deleted.
  const record = toFileRecord(file, context);
  context.store.remove('albumFiles', { id: file.id });
  removeCommentsAndLikes(context.store, 'file', file.id);
  return record;
}
/**
 * Makes the resolvers for publishing and unpublishing, which differ only in the level they store.
 */
const publishResolver =
  (publishLevel: 'private' | 'fan') =>
  ({ id }: { id: string }, context: RequestContext) =>
    toFileRecord(context.store.update('albumFiles', requireFile(context, id), { publishLevel }), context);

interface UploadBatchInput {
  uploadId: string;
  publishLevel: 'private' | 'fan';
  eventId?: number | null;
  data: { duration: number; metadata: { width: number; height: number; recordedAt: string; originType: string } }[];
}
/** The files appear in the album at once, with the status "Encoding" until they are uploaded. */
const prepareToUploadFiles = (
  { input }: { input: UploadBatchInput },
  { store, uploads, user, teamId }: RequestContext,
) =>
  input.data.map(({ duration, metadata }) => {
    // For a video originType is also used as the content type of the upload; a photo has just the
    // word image there, so it gets image/jpeg.
    const video = metadata.originType !== 'image';
    const { url } = uploads.reserve(video ? 'video.mp4' : 'photo.jpg', video ? metadata.originType : 'image/jpeg');
    // The row is stored without a sentAt, which keeps it unready. Its url is the link to the
    // upload: markFileUploaded finds the row by it.
    const { id } = store.add('albumFiles', {
      ...metadata,
      teamId,
      userId: user.id,
      duration,
      url,
      thumbnail: video ? `media:drawn/field-football-${url.length}.png` : '',
      publishLevel: input.publishLevel,
      eventId: input.eventId ?? 0,
      uploadId: input.uploadId,
    });
    return { id, url, metadata };
  });

/**
 * Starts the encoding time of a video and makes a photo viewable. From here on
 * cancelUploadingFiles no longer matches the file. A url that belongs to no album file is ignored.
 */
export function markFileUploaded(store: Store, url: string) {
  const file = store.find('albumFiles', { url });
  if (file) store.update('albumFiles', file, { sentAt: new Date().toISOString() });
}

const fileComments = commentResolvers('file');
const fileLikes = likeResolvers('file');
const getFile = ({ id }: { id: string }, context: RequestContext) => toFileRecord(requireFile(context, id), context);

export const albumResolvers = {
  getFile,
  // The filter runs on the rows before paging, so pages are cut from matching files only.
  getFiles: ({ filter, pageParam }: { filter: Filter; pageParam: PageParams }, context: RequestContext) =>
    toConnection(
      getSortedFiles(context).filter((file) => matchesFilter(context.store, file, filter)),
      pageParam,
      (file) => toFileRecord(file, context),
    ),
  getLocationFileFolders: folderResolver('locations', 'locationId'),
  getOpponentFileFolders: folderResolver('opponents', 'opponentId'),
  getSeasonFileFolders: folderResolver('seasons', 'seasonId'),
  getTournamentFileFolders: folderResolver('tournaments', 'tournamentId'),
  getFileShareURL: ({ fileId }: { fileId: string }, context: RequestContext) => requireFile(context, fileId).url,
  searchEvent: (
    { filter, pageParam }: { filter: { word?: string; from?: string; to?: string }; pageParam: PageParams },
    { store, teamId }: RequestContext,
  ) => {
    const { word, from, to } = filter;
    // Finds events that overlap the period, bounds included: one from 10:00 to 12:00 matches a
    // search from 11:00. A missing word or bound doesn't restrict the result.
    const events = store
      .where('events', { teamId })
      .filter(
        ({ title, startsAt, endsAt }) =>
          (!word || title.toLowerCase().includes(word.toLowerCase())) &&
          (!from || Date.parse(endsAt) >= Date.parse(from)) &&
          (!to || Date.parse(startsAt) <= Date.parse(to)),
      )
      .sort((a, b) => (a.startsAt < b.startsAt ? -1 : 1));
    return toConnection(events, pageParam, (event) => event);
  },
  prepareToUploadFiles,
  // Removes only the files of the batch that haven't arrived; uploaded ones stay. False means that
  // there was nothing left to cancel.
  cancelUploadingFiles: ({ uploadId }: { uploadId: string }, { store }: RequestContext) =>
    store.remove('albumFiles', { sentAt: null, uploadId }).length > 0,
  updateFile: ({ input }: { input: UpdateFileInput }, context: RequestContext) => updateFile(input, context),
  // The changes are applied one by one in the given order, so for a repeated id the last record
  // shows the final state.
  updateFiles: ({ input }: { input: UpdateFileInput[] }, context: RequestContext) =>
    input.map((change) => updateFile(change, context)),
  deleteFile,
  cancelEncodingFile: deleteFile,
  publishFile: publishResolver('fan'),
  unpublishFile: publishResolver('private'),
  getFileLikes: fileLikes.list,
  likeFile: fileLikes.add,
  unlikeFile: fileLikes.remove,
  getFileComments: fileComments.list,
  createFileComment: fileComments.add,
  deleteFileComment: fileComments.remove,

  // Older API names for the same operations.
  getVideo: getFile,
  // Needs a wrapper, unlike getVideo, because updateFile takes the fields themselves and not an
  // object with input.
  updateVideo: ({ input }: { input: UpdateFileInput }, context: RequestContext) => updateFile(input, context),
  deleteVideo: deleteFile,
  cancelEncodeVideo: deleteFile,
  publishVideo: publishResolver('fan'),
  unpublishVideo: publishResolver('private'),
  getVideoLikes: fileLikes.list,
  likeVideo: fileLikes.add,
  unlikeVideo: fileLikes.remove,
  getOpenVideoComments: fileComments.list,
  createOpenVideoComment: fileComments.add,
  deleteOpenVideoComment: fileComments.remove,
};
