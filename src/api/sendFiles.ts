import { appConstants } from '@/config/appConstants';
import { NetworkError } from './errors';

interface FileRequest {
  method: string;
  headers?: Record<string, string>;
  body: FormData | Blob;
  withCredentials: boolean;
  signal?: AbortSignal;
  /** From 0 to 1. */
  onProgress?: (share: number) => void;
}

/**
 * Sends a body with files. It may take as long as it needs, and fails when it stops making progress. `fetch` doesn't
 * report the progress of an upload, hence XMLHttpRequest.
 */
export const sendFiles = (
  url: string,
  { method, headers = {}, body, withCredentials, signal, onProgress }: FileRequest,
) =>
  new Promise<Response>((resolve, reject) => {
    const request = new XMLHttpRequest();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const fail = () => {
      clearTimeout(timer);
      reject(new NetworkError());
    };
    const restartTimer = () => {
      clearTimeout(timer);
      timer = setTimeout(() => request.abort(), appConstants.TIMEOUT);
    };
    request.open(method, url);
    request.withCredentials = withCredentials;
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    request.upload.onprogress = ({ loaded, total }) => {
      restartTimer();
      if (total) onProgress?.(loaded / total);
    };
    request.onerror = fail;
    request.onabort = fail;
    request.onload = () => {
      clearTimeout(timer);
      resolve(new Response(request.responseText || null, { status: request.status }));
    };
    if (signal?.aborted) return fail();
    signal?.addEventListener('abort', () => request.abort());
    restartTimer();
    request.send(body);
  });
