import { errors } from '@/api/errors';
import { UpdateFilesDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { appendRows } from '../kit/pagedList';
import { set, slice, storeError } from '../kit/slice';
import type { RootState } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId } from '../shared/paths';
import { type AlbumFileRecord, SELECTABLE_ALBUM_FILES_LIMIT } from './fileModel';

type Files = { data: AlbumFileRecord[] };
/** How many files were sent to be linked, and how many of them the server has linked. */
type LinkCounts = { sent: number; linked: number };

/** The files that are ticked in the list of all files, in the order in which they were ticked. */
interface SelectedAlbumFiles extends Files {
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
  DESELECT: (s, { data }: Files) => set(s, { data: s.data.filter(({ id }) => !data.some((it) => it.id === id)) }),
  UPDATE: { updating: true, result: undefined, error: undefined },
  UPDATE_SUCCESS: (s, { data }: { data: LinkCounts }) => set(s, { updating: false, result: data }),
  UPDATE_FAIL: storeError<SelectedAlbumFiles>({ updating: false }),
  CLEAR: initial,
});

export { selection as selectedAlbumFilesSlice };

export const selectAlbumFiles = (data: AlbumFileRecord[]) => selection.SELECT({ data });
export const deselectAlbumFiles = (data: AlbumFileRecord[]) => selection.DESELECT({ data });
export const clearUpdateAlbumFiles = () => selection.CLEAR();

async function linkSelection(s: RootState): Promise<LinkCounts> {
  const input = s.selectedAlbumFiles.data.map((selected) => {
    // The other fields are sent back too, so they come from the list's row, which follows edits.
    const { id, title, description, tags, publishLevel } =
      s.albumFiles.data.find((row) => row.id === selected.id) ?? selected;
    return {
      id,
      title,
      description,
      tags,
      publishLevel,
      eventId: s.searchEvents.selectedEvent?.id,
      removeEvent: false,
    };
  });
  const { updateFiles } = await request(UpdateFilesDocument, { input }, currentTeamId(s));
  if (!updateFiles.length) throw errors(500);
  return { sent: input.length, linked: updateFiles.length };
}

/** Links the selected files to the event that is chosen in the event search. */
export const updateAlbumFiles = (): WriteThunk =>
  write(selection, {
    when: (s) => s.searchEvents.selectedEvent && s.selectedAlbumFiles.data.length,
    input: (s) => [s.selectedAlbumFiles.data, s.searchEvents.selectedEvent?.id],
    overwrites: (s) => s.selectedAlbumFiles.data.map(({ id }) => `albumFiles/${id}/event`),
    failureText: 'albumFile.linkToEvent.failure',
    begin: 'UPDATE',
    need: currentTeamId,
    send: linkSelection,
    clearForm: (actions) => actions.clearUpdateAlbumFiles(),
    then: (_, actions) => actions.refreshAlbum(),
  });
