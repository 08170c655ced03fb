import { errors, isGone } from '@/api/errors';
import { type SearchEventQuery, UpdateFilesDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { isWriteOf } from '../kit/otherWrites';
import { appendRows } from '../kit/pagedList';
import type { ReadReply } from '../kit/request';
import { sendMerged } from '../kit/sendMerged';
import { set, slice, storeError } from '../kit/slice';
import type { RootState } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceValues } from '../kit/writeRecipes';
import { currentTeamId } from '../shared/paths';
import { type AlbumFileRecord, SELECTABLE_ALBUM_FILES_LIMIT } from './fileModel';
import { requestFile, requestFiles } from './requests';

export type PickedEvent = SearchEventQuery['searchEvent']['edges'][number]['node'];
type Files = { data: AlbumFileRecord[] };
/** How many files were sent to be linked, and how many of them the server has linked. */
type LinkCounts = { sent: number; linked: number };

/** The files that are ticked in the list of all files, in the order in which they were ticked. */
interface SelectedAlbumFiles extends Files {
  /** The event that was picked for them, until they are linked to it. */
  event?: PickedEvent;
  updating: boolean;
  /** The last selection asked for more than the limit. The screen says so and lowers it. */
  limitExceed: boolean;
  result?: LinkCounts;
  error?: unknown;
}
const initial = (): SelectedAlbumFiles => ({ data: [], updating: false, limitExceed: false });

const selection = slice('selectedAlbumFiles', initial, {
  SELECT: (s, { data }: Files) => {
    const all = appendRows(s.data, data);
    const limit = SELECTABLE_ALBUM_FILES_LIMIT;
    return set(s, { data: all.slice(0, limit), limitExceed: all.length > limit });
  },
  DESELECT: (s, { data }: Files) => {
    const left = s.data.filter(({ id }) => !data.some((it) => it.id === id));
    return set(s, { data: left, event: left.length ? s.event : undefined });
  },
  UPDATE: { updating: true, result: undefined, error: undefined },
  UPDATE_SUCCESS: (s, { data }: { data: LinkCounts }) => set(s, { updating: false, result: data }),
  UPDATE_FAIL: storeError<SelectedAlbumFiles>({ updating: false }),
  CLEAR: initial,
});

export { selection as selectedAlbumFilesSlice };

export const selectAlbumFiles = (data: AlbumFileRecord[]) => selection.SELECT({ data });
export const deselectAlbumFiles = (data: AlbumFileRecord[]) => selection.DESELECT({ data });
export const clearUpdateAlbumFiles = () => selection.CLEAR();

/** These files as they are stored by now, without those that somebody else has deleted. */
async function readFiles(s: RootState, selected: readonly AlbumFileRecord[], readReply: ReadReply) {
  const { rows } = await readReply(requestFiles(s, {}, { atLeast: s.albumFiles.data.length }));
  const readAgain = (id: string) =>
    readReply(requestFile(s, id)).catch((error: unknown) => {
      if (!isGone(error)) throw error;
    });
  // Others may have added so many that some aren't among the first any more.
  const files = await Promise.all(selected.map(({ id }) => rows.find((row) => row.id === id) ?? readAgain(id)));
  return files.filter((file) => !!file);
}

/** Links the selected files to the event that is chosen in the event search. */
export const updateAlbumFiles = (): WriteThunk =>
  write(selection, {
    when: (s) => s.searchEvents.selectedEvent && s.selectedAlbumFiles.data.length,
    input: (s) => [s.selectedAlbumFiles.data, s.searchEvents.selectedEvent?.id],
    ...replaceValues('files', (s) => s.selectedAlbumFiles.data.map(({ id }) => `${id}/eventId`)),
    failureText: 'albumFile.linkToEvent.failure',
    canRepeat: 'once',
    changes: 'albumFile',
    begin: 'UPDATE',
    need: currentTeamId,
    async send(s, readReply, info) {
      const eventId = s.searchEvents.selectedEvent?.id;
      // Those that were linked to another event since stay there.
      const selected = s.selectedAlbumFiles.data.filter(({ id }) => isWriteOf(info, `files/${id}/eventId`));
      return sendMerged({
        readReply,
        // The server takes whole records.
        read: async () =>
          (await readFiles(s, selected, readReply)).map(({ id, title, description, tags, publishLevel }) => ({
            id,
            title,
            description,
            tags,
            publishLevel,
          })),
        // What an earlier attempt has undone is put back first, which may add photos that this one doesn't link.
        merge: (files) => files.filter(({ id }) => selected.some((it) => it.id === id)),
        async send(files, _stored, since) {
          if (!files.length) throw errors(404);
          // Sent again for what others have changed, it leaves the link as it is by then.
          const link = { eventId: since ? undefined : eventId, removeEvent: false };
          const input = files.map((file) => ({ ...file, ...link }));
          const { updateFiles } = await request(UpdateFilesDocument, { input }, currentTeamId(s));
          if (!updateFiles.length) throw errors(500);
          return { sent: selected.length, linked: updateFiles.length };
        },
        info,
      });
    },
    clearForm: (actions) => actions.clearUpdateAlbumFiles(),
  });
