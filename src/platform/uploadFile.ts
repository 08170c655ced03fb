import { File } from 'expo-file-system';
import { AppState } from 'react-native';
import { errors, NetworkError } from '@/api/errors';
import { appConstants } from '@/config/appConstants';
import { UnreadableFileError, type UploadOptions } from './mediaTypes';

/**
 * PUTs a file, which the system reads from the disk as it sends. It rejects unless the server has accepted the file,
 * and when it stops making progress.
 */
export async function uploadFile(url: string, fileUrl: string, { headers, signal, onProgress }: UploadOptions) {
  const file = new File(fileUrl);
  if (!file.exists || !file.size) throw new UnreadableFileError();
  let timer: ReturnType<typeof setTimeout> | undefined;
  // iOS goes on sending in the background but reports no progress there, so only time in the foreground counts.
  const restartTimer = () => {
    clearTimeout(timer);
    if (AppState.currentState !== 'background') timer = setTimeout(() => task.cancel(), appConstants.TIMEOUT);
  };
  const task = file.createUploadTask(url, {
    httpMethod: 'PUT',
    headers,
    signal,
    onProgress({ bytesSent, totalBytes }) {
      restartTimer();
      if (totalBytes > 0) onProgress(bytesSent / totalBytes);
    },
  });
  const appState = AppState.addEventListener('change', restartTimer);
  restartTimer();
  try {
    const { status } = await task.uploadAsync().catch(() => Promise.reject(new NetworkError()));
    if (status < 200 || status > 299) throw errors(status);
  } finally {
    clearTimeout(timer);
    appState.remove();
  }
}
