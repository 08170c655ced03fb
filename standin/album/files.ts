// The team's album: pictures and videos, their folders, and how they arrive.

import { observation } from '../events/weather.ts';
import { connection, type Page } from '../kit/paging.ts';
import { found } from '../kit/refusal.ts';
import type { Asking } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';
import { comments, countComments, forget, likes, likesOf } from '../talk.ts';
import { person, player } from '../teams/people.ts';

type File = Row<'albumFiles'>;
const ENCODING = 10_000;
const isVideo = ({ originType }: File) => originType !== 'image';
const isReady = (file: File) => !!file.sentAt && (!isVideo(file) || Date.now() > Date.parse(file.sentAt) + ENCODING);

function eventOf(store: Store, { eventId }: File) {
  const event = store.get('events', eventId);
  if (!event) return null;
  const named = (row: { id: number; name: string } | undefined) => (row ? { id: row.id, name: row.name } : null);
  const opponent = named(store.get('opponents', event.opponentId));
  return {
    ...event,
    location: named(store.get('locations', event.locationId)),
    season: named(store.get('seasons', event.seasonId)),
    tournament: named(store.get('tournaments', event.tournamentId)),
    opponents: opponent ? [opponent] : [],
    opponentMembers: store
      .where('opponentPlayers', { eventId })
      .map(({ opponentPlayer }) => named(store.get('opponentMembers', opponentPlayer)))
      .filter((member) => member !== null),
    teamMembers: store
      .where('players', { eventId })
      .map((entry) => ({ id: entry.player, name: player(store, entry.player).name })),
    weatherType: observation(store, event)?.weatherCode.toString() ?? null,
  };
}

function albumFile(file: File, asking: Asking) {
  const { store } = asking;
  const ready = isReady(file);
  return {
    ...file,
    user: { id: file.userId, name: person(asking, file.userId).name },
    status: ready ? 'Viewable' : 'Encoding',
    sortAt: file.recordedAt,
    thumbnail: ready ? { url: file.thumbnail || file.url } : null,
    sources: ready ? [{ url: file.url }] : [],
    ...likesOf(asking, 'file', file.id),
    commentsCount: countComments(store, 'file', file.id),
    metadata: { width: file.width, height: file.height, originType: file.originType, recordedAt: file.recordedAt },
    eventMetadata: eventOf(store, file),
  };
}

interface Filter {
  tag?: string | null;
  event?: Record<string, number | string | null> | null;
}
/** One criterion at a time: {locationId: 3}, {weatherType: "1"}. */
function matches(store: Store, file: File, { tag, event }: Filter) {
  if (tag && !file.tags.includes(tag)) return false;
  const [wanted] = Object.entries(event ?? {}).filter(([, value]) => value !== null);
  if (!wanted) return true;
  const linked = eventOf(store, file);
  if (!linked) return false;
  const [name, value] = wanted;
  if (name === 'eventId') return linked.id === value;
  if (name === 'teamMemberId') return linked.teamMembers.some(({ id }) => id === value);
  if (name === 'opponentMemberId') return linked.opponentMembers.some(({ id }) => id === value);
  return linked[name as 'eventType' | 'locationId' | 'weatherType'] === value;
}
const shownAt = ({ recordedAt, createdAt }: File) => recordedAt ?? createdAt;
const inOrder = ({ store, teamId }: Asking) =>
  store.where('albumFiles', { teamId }).sort((a, b) => (shownAt(a) < shownAt(b) ? -1 : 1));
const oneOf = ({ store, teamId }: Asking, id: string) => found(store.find('albumFiles', { teamId, id: Number(id) }));

/** The files by the place, opponent, season or tournament of their events. */
const folders =
  (
    table: 'locations' | 'opponents' | 'seasons' | 'tournaments',
    field: 'locationId' | 'opponentId' | 'seasonId' | 'tournamentId',
  ) =>
  ({ pageParam }: { pageParam: Page }, asking: Asking) => {
    const { store } = asking;
    const groups = Map.groupBy(inOrder(asking), ({ eventId }) => store.get('events', eventId)?.[field] ?? 0);
    const rows = [...groups].flatMap(([id, files]) => {
      const folder = store.get(table, id);
      const last = files.at(-1)!;
      const shown = { thumbnail: last.thumbnail || last.url, filesCount: files.length, lastUpdatedAt: last.updatedAt };
      return folder ? [{ id, name: folder.name, ...shown }] : [];
    });
    return connection(rows, pageParam, (row) => row);
  };

interface Change {
  id: string;
  title: string;
  description: string;
  tags: string[];
  publishLevel: 'private' | 'fan';
  eventId?: number | null;
  removeEvent: boolean;
}
function update({ id, eventId, removeEvent, ...rest }: Change, asking: Asking) {
  const link = removeEvent ? 0 : (eventId ?? undefined);
  return albumFile(asking.store.change('albumFiles', oneOf(asking, id), { ...rest, eventId: link }), asking);
}
function remove({ id }: { id: string }, asking: Asking) {
  const file = oneOf(asking, id);
  const shown = albumFile(file, asking);
  asking.store.remove('albumFiles', { id: file.id });
  forget(asking.store, 'file', file.id);
  return shown;
}
const publish =
  (publishLevel: 'private' | 'fan') =>
  ({ id }: { id: string }, asking: Asking) =>
    albumFile(asking.store.change('albumFiles', oneOf(asking, id), { publishLevel }), asking);

interface Batch {
  uploadId: string;
  publishLevel: 'private' | 'fan';
  eventId?: number | null;
  data: { duration: number; metadata: { width: number; height: number; recordedAt: string; originType: string } }[];
}
/** Files are in the album from their announcement on. */
const announce = ({ input }: { input: Batch }, { store, uploads, user, teamId }: Asking) =>
  input.data.map(({ duration, metadata }) => {
    const video = metadata.originType !== 'image';
    const { url } = uploads.reserve(video ? 'video.mp4' : 'photo.jpg', video ? metadata.originType : 'image/jpeg');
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

/** The bytes of an announced file are there. */
export function fileArrived(store: Store, url: string) {
  const file = store.find('albumFiles', { url });
  if (file) store.change('albumFiles', file, { sentAt: new Date().toISOString() });
}

const fileComments = comments('file');
const fileLikes = likes('file');
const getFile = ({ id }: { id: string }, asking: Asking) => albumFile(oneOf(asking, id), asking);

export const albumFields = {
  getFile,
  getFiles: ({ filter, pageParam }: { filter: Filter; pageParam: Page }, asking: Asking) =>
    connection(
      inOrder(asking).filter((file) => matches(asking.store, file, filter)),
      pageParam,
      (file) => albumFile(file, asking),
    ),
  getLocationFileFolders: folders('locations', 'locationId'),
  getOpponentFileFolders: folders('opponents', 'opponentId'),
  getSeasonFileFolders: folders('seasons', 'seasonId'),
  getTournamentFileFolders: folders('tournaments', 'tournamentId'),
  getFileShareURL: ({ fileId }: { fileId: string }, asking: Asking) => oneOf(asking, fileId).url,
  searchEvent: (
    { filter, pageParam }: { filter: { word?: string; from?: string; to?: string }; pageParam: Page },
    { store, teamId }: Asking,
  ) => {
    const { word, from, to } = filter;
    const events = store
      .where('events', { teamId })
      .filter(
        ({ title, startsAt, endsAt }) =>
          (!word || title.toLowerCase().includes(word.toLowerCase())) &&
          (!from || Date.parse(endsAt) >= Date.parse(from)) &&
          (!to || Date.parse(startsAt) <= Date.parse(to)),
      )
      .sort((a, b) => (a.startsAt < b.startsAt ? -1 : 1));
    return connection(events, pageParam, (event) => event);
  },
  prepareToUploadFiles: announce,
  cancelUploadingFiles: ({ uploadId }: { uploadId: string }, { store }: Asking) =>
    store.remove('albumFiles', { sentAt: null, uploadId }).length > 0,
  updateFile: ({ input }: { input: Change }, asking: Asking) => update(input, asking),
  updateFiles: ({ input }: { input: Change[] }, asking: Asking) => input.map((change) => update(change, asking)),
  deleteFile: remove,
  cancelEncodingFile: remove,
  publishFile: publish('fan'),
  unpublishFile: publish('private'),
  getFileLikes: fileLikes.list,
  likeFile: fileLikes.add,
  unlikeFile: fileLikes.remove,
  getFileComments: fileComments.list,
  createFileComment: fileComments.add,
  deleteFileComment: fileComments.remove,

  // The older names of the same things.
  getVideo: getFile,
  updateVideo: ({ input }: { input: Change }, asking: Asking) => update(input, asking),
  deleteVideo: remove,
  cancelEncodeVideo: remove,
  publishVideo: publish('fan'),
  unpublishVideo: publish('private'),
  getVideoLikes: fileLikes.list,
  likeVideo: fileLikes.add,
  unlikeVideo: fileLikes.remove,
  getOpenVideoComments: fileComments.list,
  createOpenVideoComment: fileComments.add,
  deleteOpenVideoComment: fileComments.remove,
};
