/*
 * Shows the team's files in a grid with a section for each day, and turns into a selection mode as
 * soon as a file is selected. The mode has no flag of its own: it follows from
 * selectedAlbumFiles.data in the store, and emptying that ends it. SelectMode then takes over the
 * top bar, lets the user pick an event in a modal and sends the link. The outcome returns through
 * the store, where AlbumFiles watches for it and shows a message.
 */
import dayjs from 'dayjs';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { confirm } from '@/components/dialogs/dialogs';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { openAlbumFile } from '@/screens/shared/album/openAlbumFile';
import { lacksFile } from '@/store/album/albumFiles';
import { type AlbumFileRecord, dateOfFile, SELECTABLE_ALBUM_FILES_LIMIT } from '@/store/album/fileModel';
import { useStore, useTurnedTrue } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { groupBy } from '@/utils/collections';
import { Grid } from './Grid';
import { AlbumFilesSectionHeader, SelectableAlbumFileItem } from './selection';
import { NoMedia, openUploader, UploadButton } from './uploadEntries';
import { useOwnFilter } from './useOwnFilter';

const LINKED_MESSAGE_MS = 4000;

/**
 * Days are those of the device's time zone: files from 23:50 and 00:10 fall into two sections,
 * although they are 20 minutes apart.
 */
const dayOf = (file: AlbumFileRecord) => dayjs(dateOfFile(file));
/** Formats each day only once: this takes in all files again with each further page. */
const groupByDay = (files: AlbumFileRecord[]) =>
  Object.values(groupBy(files, (file) => dayOf(file).toDate().toDateString())).map((items) => ({
    title: dayOf(items[0]!).format('YYYY/MM/DD (ddd)'),
    items,
  }));

/** All files of the team by day. Several can be selected and linked to an event. */
export const AlbumFiles: Screen = ({ actions, getState, navigator }) => {
  const context = { actions, getState, navigator };
  const list = useStore(({ albumFiles }) => albumFiles);
  const isSelectMode = useStore(({ selectedAlbumFiles }) => selectedAlbumFiles.data.length > 0);
  useOwnFilter('albumFiles', {});
  // Makes the selection and its event this screen's form, idle as long as nothing is selected.
  useOwnForm(['selectedAlbumFiles.data', 'selectedAlbumFiles.event'], { sendsUncovered: true, isIdle: !isSelectMode });
  // No title during a selection, because SelectMode sets the bar itself.
  useTopBar({ title: isSelectMode ? undefined : t('albumFile.all') });
  const open = (file: AlbumFileRecord) => openAlbumFile(context, file, 'albumFiles');
  const refresh = () => actions.refreshAlbumFiles();
  const upload = () => openUploader(navigator);

  useTurnedTrue(
    ({ selectedAlbumFiles }) => selectedAlbumFiles.limitExceed,
    () => {
      showSnackbar(t('albumFile.selectMode.limitExceed', { limit: SELECTABLE_ALBUM_FILES_LIMIT }));
      // Puts the flag back, so that the next attempt beyond the limit can turn it true and show
      // the message again.
      actions.change('selectedAlbumFiles.limitExceed', false);
    },
  );
  // Watched here and not in SelectMode, which is unmounted once the selection is empty and would
  // miss a result that arrives with that change.
  useTurnedTrue(
    ({ selectedAlbumFiles }) => selectedAlbumFiles.result,
    ({ selectedAlbumFiles }) => {
      // The result is set whenever this runs, as its presence is the condition above. With 5 sent
      // and 3 linked the message names the 3; with 5 of 5 it is the one for full success.
      const { sent, linked } = selectedAlbumFiles.result!;
      const text =
        linked < sent ? t('albumFile.linkToEvent.someSuccess', { count: linked }) : 'albumFile.linkToEvent.allSuccess';
      showSnackbar(text, { duration: LINKED_MESSAGE_MS });
    },
  );

  return (
    <View style={{ flex: 1 }}>
      <Grid
        of={list}
        sections={groupByDay(list.data)}
        header={(title, files) => <AlbumFilesSectionHeader title={title} data={files} />}
        cell={(file) => <SelectableAlbumFileItem albumFile={file} onPressAlbumFile={open} />}
        empty={<NoMedia refreshing={list.refreshing} onRefresh={refresh} onUpload={upload} />}
        // Taking the pull control away would mount the list anew on Android, and lose its position.
        onRefresh={() => !getState().selectedAlbumFiles.data.length && refresh()}
        onEnd={() => actions.fetchMoreAlbumFiles()}
      />
      {isSelectMode ? <SelectMode {...context} /> : list.data.length > 0 && <UploadButton onPress={upload} />}
    </View>
  );
};

/** The top bar and the button of a selection. */
function SelectMode(context: ScreenContext) {
  const { actions, getState, navigator } = context;
  const s = useStyles();
  const { overlay } = useTheme();
  const { data, event, updating } = useStore(({ selectedAlbumFiles }) => selectedAlbumFiles);
  const list = useStore(({ albumFiles }) => albumFiles);
  // A selected file can vanish from the list, and must then leave the selection too. If 1 of 3 is
  // gone, the title's count falls to 2; if the last one goes, the mode ends.
  useEffect(() => {
    const deleted = data.filter((file) => lacksFile(list, file));
    if (deleted.length) actions.deselectAlbumFiles(deleted);
  }, [actions, data, list]);
  // Does nothing during an update, so neither close nor back can clear a selection that is being
  // sent.
  const end = () => updating || actions.clearUpdateAlbumFiles();
  useTopBar({
    title: t('albumFile.selectMode.title', { count: data.length }),
    left: ['close'],
    noTabs: true,
    onPressClose: end,
    onPressBack: end,
  });
  const choose = () =>
    navigator.showModal('selectEventOfFiles', {
      linked: event,
      // Reads the store at the moment of the pick. A value taken during render would date from
      // before the modal opened.
      onPick: () => actions.change('selectedAlbumFiles.event', getState().searchEvents.selectedEvent),
      onSave: () => actions.updateAlbumFiles(),
    });
  // One file that already has an event is enough for the question: with 4 selected and 1 linked,
  // the modal opens through confirm. Otherwise it opens at once.
  const link = () =>
    data.some((file) => file.eventMetadata) ? confirm(t('albumFile.selectMode.confirm.description'), choose) : choose();
  // The spinner takes the button's place, so the link can't be started twice.
  return updating ? (
    <View style={StyleSheet.absoluteFill}>
      <LoadingSpinner backgroundColor={overlay} />
    </View>
  ) : (
    <View style={s.link}>
      <Button text="albumFile.linkEvent" onPress={link} />
    </View>
  );
}

const useStyles = styles(() => ({ link: { position: 'absolute', bottom: 40, alignSelf: 'center' } }));
