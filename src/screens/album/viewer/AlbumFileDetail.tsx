/*
 * Resolves the route's file id to a stored file and shows its page, or a spinner or an error with
 * a retry button while there is no file to show.
 */
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { DetailContent } from './DetailContent';
import { useOpenFile } from './openFile';
import { useViewer } from './useViewer';

/** One photo or video, opened from the feed or by a link. `isFromPush` keeps a video from playing by itself. */
export const AlbumFileDetail: Screen<{ fileId: string; isFromPush?: boolean }> = ({ route, ...context }) => {
  const { fileId, isFromPush } = route;
  const file = useOpenFile(context, fileId);
  const error = useStore(({ albumFile }) => albumFile.error);
  const { close } = useViewer(context, fileId, file, isFromPush ? '-' : '/');
  // The file is tested before the error, so an error in the store doesn't replace a file that can
  // be shown. With neither of the two, the request counts as still running.
  if (file)
    return <DetailContent item={file} playVideo={!isFromPush} routeName={route.name} onClose={close} {...context} />;
  if (!error) return <LoadingSpinner backgroundColor="black" />;
  return <ErrorView error={error} buttonText="retry" handleOnPress={() => context.actions.fetchAlbumFile(fileId)} />;
};
