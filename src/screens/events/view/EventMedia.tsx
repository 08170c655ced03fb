/*
 * Previews the event's album as a card with up to three files side by side. The files come from
 * the `eventAlbumFiles` slice, which this code reads but loads only when the user retries after an
 * error. Pressing a file opens it, except that the last cell leads to the whole album when there
 * are more files than fit.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Card } from '@/components/cards/Card';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { useLateContent } from '@/components/layout/lateContent';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { AlbumFileCell } from '@/screens/shared/album/AlbumFileCell';
import { openAlbumFile } from '@/screens/shared/album/openAlbumFile';
import type { AlbumFileRecord } from '@/store/album/fileModel';
import { only, useAppStore, useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';

const MAX_FILES = 3;

/** The first photos and videos in the album of the loaded event. */
export function EventMedia({ actions, navigator }: Pick<ScreenContext, 'actions' | 'navigator'>) {
  const s = useStyles();
  // Taken from the store's context because the props carry only `actions` and `navigator`, while
  // `openAlbumFile` needs all three.
  const { getState } = useAppStore();
  const { data: files, error } = useStore(({ eventAlbumFiles }) => only(eventAlbumFiles, 'data', 'error'));
  // Has to stay above the early return, since React needs the same hooks to run in every render,
  // with or without files.
  useLateContent(!!files.length);
  // The error matters only while there are no files; files already in the slice stay visible after
  // a failure. An empty album without an error shows no card at all.
  if (!files.length)
    return error ? (
      <Card title="albumFile.title">
        <LoadFailedNotice error={error} onRetry={() => actions.refreshAlbumFiles('eventAlbumFiles')} />
      </Card>
    ) : null;
  const openFile = (file: AlbumFileRecord) => openAlbumFile({ actions, getState, navigator }, file, 'eventAlbumFiles');
  const openAll = () => navigator.push('eventAlbumFiles', { emptyTitle: 'albumFile.empty.eventTitle' });
  return (
    <Card title="albumFile.title">
      <View style={s.strip}>
        {files.slice(0, MAX_FILES).map((file, i) => {
          // With exactly three files the third opens like the others. With four or more it is
          // dimmed, labelled "viewAll" and opens the album instead, where that third file can be
          // found too.
          const isLast = i === MAX_FILES - 1 && files.length > MAX_FILES;
          return (
            <View key={file.id} style={s.column}>
              <AlbumFileCell albumFile={file} onPress={() => (isLast ? openAll() : openFile(file))}>
                {isLast && (
                  <View style={s.dimmer}>
                    <Text style={s.all}>{t('viewAll')}</Text>
                  </View>
                )}
              </AlbumFileCell>
            </View>
          );
        })}
      </View>
    </Card>
  );
}

const useStyles = styles(() => ({
  strip: { flexDirection: 'row', gap: 1 },
  column: { width: '33%' },
  dimmer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  all: { fontSize: 14, fontWeight: '600', color: '#ffffff' },
}));
