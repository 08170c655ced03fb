/*
 * Shows one album list of the store as a grid without day sections, either as a page of its own or
 * inside another screen. The route decides which list, and that namespace is then used for
 * reading, refreshing, loading more and opening a file. Uploading is offered just for an event
 * whose id is known.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { TextKey } from '@/i18n/t';
import type { RouteKey } from '@/navigation/routes';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { AlbumFileCell } from '@/screens/shared/album/AlbumFileCell';
import { openAlbumFile } from '@/screens/shared/album/openAlbumFile';
import { type AlbumNamespace, albumNamespaces } from '@/store/album/namespaces';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { Grid } from './Grid';
import { NoMedia, openUploader, UploadButton } from './uploadEntries';
import { useOwnFilter } from './useOwnFilter';

/** The title and filter that the page's opener has stored. Inside another screen there are none. */
function titleAndFilter(key: RouteKey | undefined, state: RootState) {
  const { album, folderAlbumFiles, eventAlbumFiles, tagAlbumFiles } = state;
  if (key === 'folderAlbumFiles') return { title: album.folders.pageTitle, filter: folderAlbumFiles.filter };
  if (key === 'tagAlbumFiles') return { title: album.tagAlbumFiles.pageTitle, filter: tagAlbumFiles.filter };
  // An event's page gets its filter but no title from here. Other keys get neither.
  return key === 'eventAlbumFiles' ? { filter: eventAlbumFiles.filter } : {};
}

/** The files of a folder, a tag or an event. The opener has started their load. */
export const AlbumFilesFlatList: Screen<{ namespace?: AlbumNamespace; emptyTitle?: TextKey }> = (props) => {
  const { actions, getState, navigator, route } = props;
  // An explicit namespace wins, then a route key that is itself a namespace, and the whole album
  // is the last resort. So a list placed inside another screen has to pass its namespace, or it
  // shows 'albumFiles'.
  const namespace = route.namespace ?? albumNamespaces.find((name) => name === route.key) ?? 'albumFiles';
  const list = useStore((state) => state[namespace]);
  // Read once, on mount. The store has one slot for each kind of list, so a second page of the
  // same kind would overwrite it, and this page would otherwise take on the other's title and
  // filter.
  const [page] = useState(() => titleAndFilter(route.key, getState()));
  useTopBar({ title: page.title });
  useOwnFilter(namespace, page.filter);

  // Undefined for the other lists and for an event list whose filter has no event yet. In both
  // cases upload is undefined as well, which hides the upload button and leaves the empty view
  // without an upload action.
  const eventId = namespace === 'eventAlbumFiles' ? list.filter.event?.eventId : undefined;
  const upload = eventId ? () => openUploader(navigator, eventId) : undefined;
  // Without its event, that list would be filled with the whole album.
  const refresh = () => (namespace !== 'eventAlbumFiles' || eventId) && actions.refreshAlbumFiles(namespace);
  return (
    <View style={{ flex: 1 }}>
      <Grid
        of={list}
        sections={[{ items: list.data }]}
        cell={(file) => <AlbumFileCell albumFile={file} onPress={() => openAlbumFile(props, file, namespace)} />}
        empty={<NoMedia title={route.emptyTitle} refreshing={list.refreshing} onRefresh={refresh} onUpload={upload} />}
        onRefresh={refresh}
        onEnd={() => actions.fetchMoreAlbumFiles(namespace)}
      />
      {upload && list.data.length > 0 && <UploadButton onPress={upload} />}
    </View>
  );
};
