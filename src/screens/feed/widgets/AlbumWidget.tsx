/*
 * Shows up to three viewable files from the store's albumFiles, in the order the store has them;
 * it loads nothing itself. A tap on a file selects it and opens its page, while a tap on the
 * widget or its head leads to the full list.
 */
import { View } from 'react-native';
import { AlbumFileListItem } from '@/components/media/AlbumFileListItem';
import type { ScreenContext } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import type { AlbumFileRecord } from '@/store/album/fileModel';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { Widget, WidgetHead } from './Widget';

const MAX_FILES = 3;
const note = (target: string) => void addUserActivity('feed', 'feed/widgets/albumWidget', target, ActionType.Tap);

export const isViewable = ({ status }: Pick<AlbumFileRecord, 'status'>) => status === 'Viewable';

/** The newest photos and videos. */
export function AlbumWidget({ actions, navigator }: ScreenContext) {
  const s = useStyles();
  // Filters before cutting, so a file that is not viewable takes up no place: if the first of four
  // is not, the second to fourth are shown.
  const files = useStore(({ albumFiles }) => albumFiles.data.filter(isViewable).slice(0, MAX_FILES));
  // Shared by the widget's own press and the head's link. Only the link notes a 'seeMoreButton'
  // tap.
  const seeAll = () => navigator.push('albumFiles');
  const open = (file: AlbumFileRecord) => {
    note('albumFileDetail');
    // Selected before the push, so the store already has the file when its page mounts.
    actions.selectAlbumFile(file);
    return navigator.push('albumFileDetail', { fileId: file.id });
  };
  return (
    <Widget hasButtons onPress={seeAll}>
      <WidgetHead
        title="albumWidget.title"
        onSeeAll={() => {
          note('seeMoreButton');
          return seeAll();
        }}
      />
      <View style={s.row}>
        {files.map((file) => (
          <View key={file.id} style={s.file}>
            <AlbumFileListItem albumFile={file} onPress={() => open(file)} />
          </View>
        ))}
      </View>
    </Widget>
  );
}

const useStyles = styles(() => ({
  row: { flexDirection: 'row', gap: 16 },
  /** A third of the row, however many there are. */
  file: { flexBasis: '29%', maxWidth: '31%', flexGrow: 1, borderRadius: 8, overflow: 'hidden' },
}));
