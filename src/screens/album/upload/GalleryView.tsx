/*
 * Lays out action cells and media files in one grid, the actions first. `GalleryView` keeps no
 * selection itself: it works out each file's number from `selectedFiles` and reports taps through
 * `onToggle`, so the parent must pass the changed selection back. The two sorts of cell are told
 * apart by `run`, which only an action has.
 */
import { Pressable, Text } from 'react-native';
import { Icon, type IconName } from '@/components/icons/Icon';
import { AlbumFileListItem } from '@/components/media/AlbumFileListItem';
import { type TextKey, t } from '@/i18n/t';
import type { LibraryEntry } from '@/platform/mediaTypes';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';
import { CheckView } from '../grid/CheckView';
import { Grid } from '../grid/Grid';

/** A cell that opens something, such as the camera. */
export interface GalleryAction {
  id: TextKey;
  icon: IconName;
  run: () => unknown;
}

interface GalleryViewProps {
  /** The first cells. */
  galleryActions: GalleryAction[];
  /**
   * Ids must be unique here, as a cell finds its number by id; two files with the same id would
   * both appear selected.
   */
  files: LibraryEntry[];
  selectedFiles: readonly LibraryEntry[];
  onToggle: (entry: LibraryEntry) => void;
  onEnd: () => unknown;
}

export function GalleryView({ galleryActions, files, selectedFiles, onToggle, onEnd }: GalleryViewProps) {
  // Numbers the files in the order of selection, starting at 1. If `b` was selected before `a`,
  // then `b` gets 1 and `a` gets 2, and an unselected file gets undefined. As 0 never occurs,
  // `!!order` is enough to tell whether a file is selected.
  const order = new Map(selectedFiles.map(({ id }, index) => [id, index + 1]));
  return (
    <Grid<GalleryAction | LibraryEntry>
      of={{}}
      sections={[{ items: [...galleryActions, ...files] }]}
      cell={(item) =>
        'run' in item ? (
          <ActionCell {...item} />
        ) : (
          <EntryCell entry={item} order={order.get(item.id)} onToggle={onToggle} />
        )
      }
      onEnd={onEnd}
    />
  );
}

function ActionCell({ id, icon, run }: GalleryAction) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  return (
    <Pressable role="button" style={({ pressed }) => [s.action, pressed && s.pressed]} onPress={() => run()}>
      <Icon name={icon} size={32} color={secondaryText} />
      <Text maxFontSizeMultiplier={maxTextScale.line} style={s.text}>
        {t(id)}
      </Text>
    </Pressable>
  );
}

type EntryCellProps = Pick<GalleryViewProps, 'onToggle'> & { entry: LibraryEntry; order?: number };

/**
 * Dresses a library entry as an album file, so that the album's own list item can show it. The
 * duration is cut to whole seconds: 12.7 becomes 12.
 */
function EntryCell({ entry, order, onToggle }: EntryCellProps) {
  const { name, type, duration, thumbnail = '' } = entry;
  return (
    <>
      <AlbumFileListItem
        albumFile={{
          title: name,
          status: 'Viewable',
          duration: Math.floor(duration),
          thumbnail: { url: thumbnail },
          metadata: { originType: type },
        }}
        checked={!!order}
        onPress={() => onToggle(entry)}
      />
      <CheckView selected={!!order} number={order} hiddenIcon />
    </>
  );
}

const useStyles = styles((colors) => ({
  action: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    padding: 8,
    backgroundColor: colors.content,
  },
  pressed: { opacity: 0.7 },
  text: { fontSize: 14, textAlign: 'center', color: colors.primaryText },
}));
