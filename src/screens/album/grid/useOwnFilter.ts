import { useOnFocus } from '@/navigation/focus';
import type { InputFilter } from '@/store/album/fileModel';
import type { AlbumNamespace } from '@/store/album/namespaces';
import { useAppStore } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';

/**
 * Screens share the lists. When this one comes into view and its list holds other files, it loads its own again. It
 * also finds out whether the videos that were being processed are ready.
 */
export function useOwnFilter(namespace: AlbumNamespace, filter: InputFilter | undefined) {
  const { actions, dispatch, getState } = useAppStore();
  useOnFocus(() => {
    const list = getState()[namespace];
    const load = () => actions.fetchAlbumFilesOf(namespace, filter ?? list.filter);
    if (filter && JSON.stringify(filter) !== JSON.stringify(list.filter)) load();
    else if (!list.loading && list.data.some(({ status }) => status === 'Encoding')) dispatch(reload(load));
  });
}
