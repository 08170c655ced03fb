/*
 * Lets the user gather photos and videos and sends them to the album. Files come from the library,
 * the chooser and the camera; the last two go through `add`, which puts them at the front of the
 * grid and selects them. Whatever joins the selection passes `select`, which drops duplicates and
 * keeps to the limit. `upload` covers the form while `uploadMedia` works, then closes it on
 * success or uncovers it for another try. The linked event is the route's or else the one selected
 * in the store.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getErrorMessage } from '@/api/errors';
import type { ContentPublicLevel } from '@/api/records';
import { Button } from '@/components/buttons/Button';
import { confirm, showActionSheet } from '@/components/dialogs/dialogs';
import { InformationBanner } from '@/components/feedback/InformationBanner';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { hasCamera, openSettings, requestCameraAccess, takeSystemPhoto } from '@/platform/CameraPreview';
import { canSaveCapture, chooseMedia, hasLibrary, saveCapture } from '@/platform/mediaLibrary';
import type { Capture, LibraryEntry } from '@/platform/mediaTypes';
import { EventsListItem } from '@/screens/shared/events/EventsList';
import { SELECTABLE_ALBUM_FILES_LIMIT } from '@/store/album/fileModel';
import { listNames } from '@/store/album/notUploadedText';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { CameraView } from './CameraView';
import { type GalleryAction, GalleryView } from './GalleryView';
import { selectableFile } from './limits';
import { RestrictionModal } from './RestrictionModal';
import { showNoCameraAccess } from './showNoCameraAccess';
import { showUnreadable, uploadMedia } from './uploadMedia';
import { useLibrary } from './useLibrary';

/**
 * A `Map` keeps the place of an id's first entry but the value of its last. From a, b and a newer
 * a, the result is the newer a, then b. So selecting a file again doesn't change its number, and a
 * file that was added and is also in the library appears once, at the front.
 */
const uniqueById = (entries: LibraryEntry[]) => [...new Map(entries.map((entry) => [entry.id, entry])).values()];

/** A photo that the library refuses can still be uploaded from the camera's file. */
const toUnsavedEntry = ({ width = 0, height = 0, ...photo }: Capture): LibraryEntry => ({
  ...photo,
  id: photo.uri,
  name: 'photo.jpg',
  thumbnail: photo.uri,
  width,
  height,
  takenAt: Date.now(),
});

/** Picks photos and videos for the album. With `eventId` they are linked to that event. */
export const MediaUploader: Screen<{ eventId?: number }> = (props) => {
  const { actions, getState, navigator, route } = props;
  const s = useStyles();
  const { overlay } = useTheme();
  const store = useAppStore();
  const form = useOwnForm(['searchEvents.selectedEvent']);
  // After a failed load, reaching the grid's end loads nothing more, which avoids repeating the
  // failure while scrolling. The notice's retry goes on from `nextCursor` if there is one and
  // otherwise reloads.
  const library = useLibrary();
  const selectedEvent = useStore(({ searchEvents }) => searchEvents.selectedEvent);
  const isUploadable = useStore(({ uploadAlbumFiles }) => uploadAlbumFiles.isUploadable);
  const [isReading, setReading] = useState(false);
  // Closes the message about the last refused upload, and does nothing until there is one.
  // `upload` calls it first, so an old refusal doesn't stay on screen during a new attempt.
  const hideRefusal = useRef(() => {});
  const [selectedFiles, setSelectedFiles] = useInput<readonly LibraryEntry[]>('selected', []);
  const [addedFiles, setAddedFiles] = useInput<readonly LibraryEntry[]>('added', []);
  const [cameraMode, setCameraMode] = useState<'Image' | 'Video'>();
  // Until `hasCamera` answers, the camera is offered exactly where there is a library.
  const [isCameraOffered, setCameraOffered] = useState(hasLibrary);
  useEffect(() => void hasCamera().then(setCameraOffered), []);
  // If something has closed it, it can be continued once the files are read.
  useEffect(() => {
    // This is the effect's cleanup, so it runs when reading ends or the screen goes. An open form
    // is left alone; a closed one is covered until `choose` has its files and takes the cover off.
    if (isReading) return () => void (form.isOpen() || form.setCover('saving'));
    return undefined;
  }, [form, isReading]);
  useTopBar({ onPressHelp: () => navigator.push('albumSharingOptionSpecMedia') });

  // The camera and the chooser add to what is selected by then.
  const select = (entries: readonly LibraryEntry[]) =>
    setSelectedFiles((now) => {
      // Starts from `now`, not from the rendered selection, since the camera and the chooser
      // finish later. Earlier files come first, so the cut falls on the new ones: if the limit
      // were 10, with 8 selected and 4 added, the first 2 of the 4 would be kept. Duplicates go
      // before the count and don't use up places.
      const all = uniqueById([...now, ...entries]);
      const limit = SELECTABLE_ALBUM_FILES_LIMIT;
      if (all.length > limit) showSnackbar(t('mediaUploader.limitExceed', { limit }));
      return all.slice(0, limit);
    });
  function toggle(entry: LibraryEntry) {
    // Compares ids, as the same file can be a different object in the selection and in the
    // library.
    const isEntry = ({ id }: LibraryEntry) => id === entry.id;
    if (selectedFiles.some(isEntry)) setSelectedFiles((now) => now.filter((it) => !isEntry(it)));
    else select([entry]);
  }
  function add(entries: LibraryEntry[]) {
    // The newest come first. This list has no limit, so files that `select` cuts off still appear
    // in the grid, unselected, and can be picked after others are removed.
    setAddedFiles((before) => [...entries, ...before]);
    select(entries);
  }
  async function choose() {
    // `finally` takes the spinner away even if the chooser fails; the lines below are then
    // skipped.
    const { entries, unreadable } = await chooseMedia(() => setReading(true)).finally(() => setReading(false));
    if (!form.isOpen()) form.setCover(undefined);
    // Entries that could be read but are too long or of the wrong type. They are named apart from
    // the unreadable ones, and only the rest is added.
    const refused = entries.filter((entry) => !selectableFile(entry)).map(({ name }) => name);
    showUnreadable(unreadable);
    if (refused.length) showSnackbar(t('label.unsupportedFiles', { names: listNames(refused) }), { stays: true });
    add(entries.filter(selectableFile));
    await library.reload();
  }
  async function openCamera(mode: 'Image' | 'Video') {
    // The argument tells whether a video is wanted, for which the microphone is needed too.
    if (!(await requestCameraAccess(mode === 'Video'))) return showNoCameraAccess();
    // Asked first, since a recording that the library refuses is lost.
    if (mode === 'Video' && !(await canSaveCapture()))
      return confirm(t('label.noAccessToSaveVideo'), () => openSettings?.(), { yes: 'settings' });
    // Videos are recorded in `CameraView`. Photos go there only where the system offers no camera
    // of its own; otherwise they are taken and added below.
    if (mode === 'Video' || !takeSystemPhoto) return setCameraMode(mode);
    const photo = await takeSystemPhoto();
    if (photo) add([await saveCapture(photo).catch(() => toUnsavedEntry(photo))]);
  }
  const offerCamera = () =>
    showActionSheet(t('recordMedia.confirm'), [
      {
        text: t('recordMedia.takePhoto'),
        icon: 'photo-camera',
        // The photo is taken within `whilePicking` here, while for a video `CameraView` calls it
        // around the recording itself.
        run: () => form.whilePicking(() => openCamera('Image')),
      },
      { text: t('recordMedia.recordVideo'), icon: 'videocam', run: () => openCamera('Video') },
    ]);
  async function upload(publishLevel: ContentPublicLevel) {
    // A cover means that the form is busy, so a second tap on either button doesn't start another
    // upload.
    if (form.isCovered()) return;
    // Put together before the first wait, so a later change of team or event doesn't redirect
    // files that are on their way. The route's event wins over a selected one.
    const destination = {
      teamId: getState().currentTeam.id!,
      publishLevel,
      eventId: route.eventId ?? selectedEvent?.id,
    };
    const showRefusal = (error: unknown) => {
      hideRefusal.current = showSnackbar('notSaved.files', { detail: getErrorMessage(error) });
    };
    hideRefusal.current();
    form.setCover('saving');
    // The selection is left as it is, so the user can press the button again at once.
    if (!(await uploadMedia(store, selectedFiles, destination, showRefusal))) return form.setCover(undefined);
    form.keepSaved();
    form.whenInView(form.close);
  }

  // The order of the pushes is the order of the cells, so the camera comes before the chooser.
  const galleryActions: GalleryAction[] = [];
  if (isCameraOffered) galleryActions.push({ id: 'recordMedia.text', icon: 'photo-camera', run: offerCamera });
  if (library.access === 'limited')
    galleryActions.push({ id: 'label.chooseMedia', icon: 'add-photo-alternate', run: () => form.whilePicking(choose) });
  // Either cause blocks both buttons. While `isUploadable` is false, the spinner covers the page
  // as well.
  const disabled = !selectedFiles.length || !isUploadable;
  return (
    <View style={{ flex: 1 }}>
      {route.eventId ? null : selectedEvent ? (
        <EventsListItem event={selectedEvent} handleClose={() => actions.clearSelectedEventSearchResult()} />
      ) : (
        <View style={s.event}>
          <Button
            text="mediaUploader.addToExistingEvent"
            type="secondary"
            onPress={() => navigator.push('selectEventInForm')}
          />
        </View>
      )}
      {library.access === 'none' && (
        <InformationBanner icon="settings" text="label.noLibraryAccess" onPress={() => openSettings?.()} />
      )}
      {!!library.error && (
        <LoadFailedNotice error={library.error} onRetry={library.nextCursor ? library.loadMore : library.reload} />
      )}
      <GalleryView
        galleryActions={galleryActions}
        files={uniqueById([...addedFiles, ...library.entries])}
        selectedFiles={selectedFiles}
        onToggle={toggle}
        onEnd={() => library.error || library.loadMore()}
      />
      <View style={s.buttons}>
        <Button
          fills
          text="mediaUploader.uploadButton.toFollower.text"
          disabled={disabled}
          onPress={() => upload('fan')}
        />
        <Button
          fills
          type="secondary"
          text="mediaUploader.uploadButton.teamOnly.text"
          disabled={disabled}
          onPress={() => upload('private')}
        />
      </View>
      {(!library.access || !isUploadable || isReading) && (
        <View style={StyleSheet.absoluteFill}>
          <LoadingSpinner backgroundColor={overlay} />
        </View>
      )}
      <RestrictionModal />
      {cameraMode && (
        <CameraView mode={cameraMode} onCapture={(entry) => add([entry])} onClose={() => setCameraMode(undefined)} />
      )}
    </View>
  );
};
// Else the event that was picked elsewhere last would be linked.
MediaUploader.prepare = ({ actions }) => actions.clearSearchEvents();

const useStyles = styles((colors) => ({
  event: { paddingVertical: 10 },
  buttons: { flexDirection: 'row', gap: 8, padding: 12, backgroundColor: colors.content },
}));
