import { useOnFocus } from '@/navigation/focus';
import type { InputFilter } from '@/store/album/fileModel';
import type { AlbumNamespace } from '@/store/album/namespaces';
import { useAppStore } from '@/store/kit/hooks';

/** Screens share the lists. When this one comes into view and its list holds other files, it loads its own again. */
export function useOwnFilter(namespace: AlbumNamespace, filter: InputFilter | undefined) {
  const { actions, getState } = useAppStore();
  useOnFocus(() => {
    if (filter && JSON.stringify(filter) !== JSON.stringify(getState()[namespace].filter))
      actions.fetchAlbumFilesOf(namespace, filter);
  });
}
