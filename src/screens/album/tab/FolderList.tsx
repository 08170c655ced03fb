/*
 * Fills a grid with all folders of one kind, for four screens that differ only in the `kind` they
 * pass. The kind selects the list in the store and goes along with the actions for refreshing and
 * for loading more at the grid's end. A tap on a tile hands the folder to `openFolder`.
 */
import { Empty } from '@/components/feedback/Empty';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { type FolderKind, folderKinds } from '@/store/album/namespaces';
import { useStore } from '@/store/kit/hooks';
import { Grid } from '../grid/Grid';
import { AlbumFolder } from './AlbumFolder';
import { openFolder } from './openFolder';

/** All folders of one kind. */
function FolderList({ kind, ...context }: ScreenContext & { kind: FolderKind }) {
  const { actions } = context;
  const folders = useStore((state) => state[folderKinds[kind].key]);
  const refresh = () => actions.refreshAlbumFileFolders(kind);
  // The kind's label in lower case, filled into both the title and the explanation of the empty
  // page.
  const target = t(kind).toLowerCase();
  // Locations have a text of their own, as `Album` shows them for every sport, while it shows the
  // other three only when `hasGames` is true.
  const explanation = kind === 'locations' ? 'albumFolders.empty.desc' : 'albumFolders.empty.descGameOnly';
  return (
    <Grid
      of={folders}
      sections={[{ items: folders.data }]}
      cell={(folder) => (
        <AlbumFolder image={folder.thumbnail} name={folder.name} onPress={() => openFolder(context, kind, folder)} />
      )}
      empty={
        <Empty
          title={{ text: t('albumFolders.empty.title', { target }) }}
          content={{ text: t(explanation, { target }) }}
          refreshing={folders.refreshing}
          onRefresh={refresh}
        />
      }
      onRefresh={refresh}
      onEnd={() => actions.fetchMoreAlbumFileFolders(kind)}
    />
  );
}

export const LocationFolderList: Screen = (props) => <FolderList {...props} kind="locations" />;
export const OpponentFolderList: Screen = (props) => <FolderList {...props} kind="opponents" />;
export const SeasonFolderList: Screen = (props) => <FolderList {...props} kind="seasons" />;
export const TournamentFolderList: Screen = (props) => <FolderList {...props} kind="tournaments" />;
