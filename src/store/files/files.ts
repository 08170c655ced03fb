import type { NullInt64, NullString } from '@/api/records';
import { upload } from '@/api/rest';
import { type FormFile, getFileName } from '@/utils/files';
import { withoutSentFiles } from '../kit/editRecord';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';

/** The open form's attachments: those already on the server, and newly picked ones. */
interface FilesState {
  loading: boolean;
  loaded: boolean;
  data: FormFile[];
  /** The ids of server files that the user removed in this form. */
  deleteFiles: (number | string)[];
  error?: unknown;
}
const initial = (): FilesState => ({ loading: false, loaded: false, data: [], deleteFiles: [] });
const started = { loading: true, loaded: false, error: undefined };
const failed = { loading: false, loaded: false };

const files = slice('files', initial, {
  LOAD: started,
  LOAD_SUCCESS: (s, a: { data: FormFile[] }) => set(s, { loading: false, loaded: true, data: [...s.data, ...a.data] }),
  LOAD_FAIL: storeError(failed),
  /** What was picked or taken out in the form stays so. What it has sent without a reply may be among the stored files. */
  SET_STORED: (s, { data }: { data: FormFile[] }) => {
    const picked = s.data.filter(({ id, uri }) => id === undefined && !data.some((file) => file.uri === uri));
    // The server may have a place for a picked file that hasn't arrived there.
    const isPicked = (file: FormFile) => !file.uri && picked.some((it) => getFileName(it) === getFileName(file));
    const left = data.filter((file) => file.id === undefined || !(s.deleteFiles.includes(file.id) || isPicked(file)));
    const added = left.filter(({ id }) => !s.data.some((file) => file.id === id)).map(getFileName);
    return set(s, { loading: false, loaded: true, data: [...left, ...withoutSentFiles(picked, added)] });
  },
  UPLOAD_FILES: started,
  UPLOAD_FILES_SUCCESS: { loading: false, loaded: true },
  UPLOAD_FILES_FAIL: storeError(failed),
  DELETE: (s, a: { index: number }) =>
    set(s, {
      data: s.data.filter((_, i) => i !== a.index),
      deleteFiles: [...s.deleteFiles, ...[s.data[a.index]?.id].filter((id) => id !== undefined)],
    }),
  CLEAR_BY_NAME: (s, a: { fileName: string }) =>
    set(s, { data: s.data.filter(({ fileName }) => !fileName?.startsWith(a.fileName)) }),
  CLEAR: initial,
});

export { files as filesSlice };

export const receiveFiles = (data: FormFile[]) => files.LOAD_SUCCESS({ data });
export const deleteFile = (index: number) => files.DELETE({ index });
export const clearFileByName = (fileName: string) => files.CLEAR_BY_NAME({ fileName });
export const clearFiles = () => files.CLEAR();

interface PickedFile {
  path: string;
  filename?: string;
  mime?: string;
  width?: number;
  height?: number;
  creationDate?: string;
  size?: number;
}
/** Attaches a picked file to the form. */
export const readFile =
  ({ path, filename = '', mime, width, height, creationDate, size }: PickedFile): Thunk<void> =>
  (dispatch) => {
    dispatch(files.LOAD());
    dispatch(receiveFiles([{ type: mime, fileName: filename, uri: path, width, height, creationDate, size }]));
  };

type RestFile = { id: NullInt64; name: NullString; fileType: NullString; url: NullString };
type OfferFile = { id: string; name: string; fileType: string; url: string; cdnUrl: string };
type AttachedFile = RestFile | OfferFile | FormFile;
/** Shows the files that the form's record has on the server, also once a newer copy of it has come. */
export const readFiles = (list: readonly AttachedFile[]) =>
  files.SET_STORED({ data: list.map(toFormFile), isOfRequest: true }); // so that they don't count as picked
function toFormFile(file: AttachedFile): FormFile {
  // Without a `url`, it hasn't been uploaded yet.
  if ('cdnUrl' in file) return { id: file.id, type: file.fileType, fileName: file.name, uri: file.url && file.cdnUrl };
  if ('url' in file && file.id.Int64 > 0) {
    const { id, fileType, name, url } = file;
    return { id: id.Int64, type: fileType.String, fileName: name.String, uri: url.String };
  }
  return file as FormFile;
}

interface UploadOptions {
  /** Reports each uploaded file to the server. */
  onUploaded: (ids: string[]) => unknown;
  failureText: string;
}

/** Uploads picked files to `uploadTargets`, matched by index. A retry sends only the files that failed. */
export function uploadFiles(
  newFiles: readonly Pick<FormFile, 'uri'>[],
  uploadTargets: readonly { id: string; uploadUrl: string }[],
  { onUploaded, failureText }: UploadOptions,
): WriteThunk {
  const uploadedIds = new Set<string>();
  return write(files, {
    input: () => [uploadTargets],
    failureText: () => failureText,
    begin: 'UPLOAD_FILES',
    async send() {
      const uploads = uploadTargets.map(async ({ id, uploadUrl }, i) => {
        const file = newFiles[i];
        if (!file || uploadedIds.has(id)) return;
        await upload(uploadUrl, file.uri);
        await onUploaded([id]);
        uploadedIds.add(id);
      });
      const results = await Promise.allSettled(uploads);
      const failure = results.find((result) => result.status === 'rejected');
      if (failure) throw failure.reason;
    },
  });
}
