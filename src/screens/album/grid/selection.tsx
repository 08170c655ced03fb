/*
 * Lets the user select album files in a grid, one by one or a whole day at a time. The selection
 * is kept only in the store, as `selectedAlbumFiles.data`, so cells and day headers follow each
 * other's changes. There is no separate flag for select mode: it is on while that list has a file,
 * and unticking the last one ends it.
 */
import { Pressable, Text, View } from 'react-native';
import { Icon } from '@/components/icons/Icon';
import { longPressImpulse } from '@/platform/haptics';
import { AlbumFileCell } from '@/screens/shared/album/AlbumFileCell';
import type { AlbumFileRecord } from '@/store/album/fileModel';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { styles } from '@/theme/theme';
import { CheckView } from './CheckView';

/**
 * Compares ids, because a file that has been loaded again is another object.
 */
const isSelected = ({ selectedAlbumFiles }: RootState, { id }: AlbumFileRecord) =>
  selectedAlbumFiles.data.some((file) => file.id === id);

interface SelectableAlbumFileItemProps {
  albumFile: AlbumFileRecord;
  /** A tap while nothing is selected. */
  onPressAlbumFile: (file: AlbumFileRecord) => unknown;
}

/** A long press starts the selection; from then on a tap ticks or unticks. */
export function SelectableAlbumFileItem({ albumFile, onPressAlbumFile }: SelectableAlbumFileItemProps) {
  const s = useStyles();
  const { actions } = useAppStore();
  const { isSelectMode, selected } = useStore((state) => ({
    isSelectMode: state.selectedAlbumFiles.data.length > 0,
    selected: isSelected(state, albumFile),
  }));
  // Goes by the `selected` of the last render. Outside select mode that is false, so
  // `startSelection` can use it to select.
  const toggle = () => (selected ? actions.deselectAlbumFiles([albumFile]) : actions.selectAlbumFiles([albumFile]));
  const startSelection = () => {
    // Without this check, a long press on a ticked file would untick it.
    if (isSelectMode) return;
    longPressImpulse();
    toggle();
  };
  return (
    <>
      <AlbumFileCell
        albumFile={albumFile}
        checked={isSelectMode ? selected : undefined}
        onPress={isSelectMode ? toggle : () => onPressAlbumFile(albumFile)}
        onLongPress={startSelection}
      />
      {isSelectMode && <CheckView selected={selected} hiddenIcon />}
      {isSelectMode && albumFile.eventMetadata && (
        <View style={s.link}>
          <Icon name="event-link" size={20} color="#ffffff" />
        </View>
      )}
    </>
  );
}

/** A day, with the check that selects all of its files. */
export function AlbumFilesSectionHeader({ title, data }: { title: string; data: AlbumFileRecord[] }) {
  const s = useStyles();
  const { actions } = useAppStore();
  // True only if no file of the day is left out. With 2 of 3 selected it is false, and a press
  // passes all 3 to `selectAlbumFiles`, the two selected ones included.
  const selected = useStore((state) => data.every((file) => isSelected(state, file)));
  return (
    <View style={s.header}>
      <Text role="heading" style={s.day}>
        {title}
      </Text>
      <Pressable
        role="checkbox"
        aria-checked={selected}
        aria-label={title}
        style={s.check}
        onPress={() => (selected ? actions.deselectAlbumFiles(data) : actions.selectAlbumFiles(data))}
      >
        <CheckView selected={selected} />
      </Pressable>
    </View>
  );
}

const useStyles = styles((colors) => ({
  link: { position: 'absolute', left: 4, bottom: 4, pointerEvents: 'none' },
  header: { flexDirection: 'row', alignItems: 'center', paddingLeft: 16, backgroundColor: colors.background },
  day: { flex: 1, fontSize: 16, color: colors.primaryText },
  check: { padding: 15 },
}));
