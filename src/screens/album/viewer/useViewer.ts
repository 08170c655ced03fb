/*
 * Sets up what surrounds an open album file: the top bar, the action sheet, the messages after
 * writes and the app's media mode. The caller passes the id and, once loaded, the file; before
 * that the bar has an empty title and no menu. Full screen lives in the app state, so the back
 * button first leaves it and only then leaves the screen.
 */
import { useContext, useEffect, useState } from 'react';
import { showSnackbar } from '@/components/feedback/snackbar';
import { useOnBlur, useOnFocus } from '@/navigation/focus';
import type { ScreenContext } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import type { OpenAlbumFile } from '@/store/album/albumFileForm';
import { dateOfFile } from '@/store/album/fileModel';
import { useStore, useTurnedTrue } from '@/store/kit/hooks';
import { subjectOf } from '@/store/kit/slice';
import type { RootState } from '@/store/kit/types';
import { formatDay } from '@/utils/dates';
import { kindOf } from './openFile';

/** What the swiper and the single-file screen share: the top bar, the action sheet and the outcomes of its writes. */
export function useViewer(
  { actions, navigator }: ScreenContext,
  fileId?: string,
  file?: OpenAlbumFile,
  dateSeparator = '/',
) {
  // Must run under a provider of this context, because the `!` checks nothing at run time.
  const host = useContext(FormHostContext)!;
  const isFullScreen = useStore(({ app }) => app.isFullScreen);
  const openActionSheet = () => file && navigator.showBottomModal('AlbumFileActionModal', { fileId: file.id });
  const close = () => host.whenInView(host.close);

  useTopBar({
    title: file ? formatDay(dateOfFile(file), dateSeparator) : '',
    right: file ? ['meatballsMenu'] : [],
    hidden: isFullScreen,
    onPressMenu: openActionSheet,
    onPressBack: isFullScreen ? () => actions.setAppFullScreen(false) : undefined,
  });
  useMediaMode({ actions, navigator }, isFullScreen);

  // Writes are announced through store flags that several screens may watch, so one counts here
  // only while the album file slice is about this id. Without an id there is no message and no
  // closing.
  const isOpen = ({ albumFile }: RootState) => !!fileId && subjectOf(albumFile) === fileId;
  const showSaved = (s: RootState) => file && isOpen(s) && showSnackbar(`albumFile.editSuccess.${kindOf(file)}`);
  useTurnedTrue((s) => s.albumFile.updated, showSaved);
  useTurnedTrue((s) => s.albumFile.publishChanged, showSaved);
  useTurnedTrue(
    (s) => s.albumFile.deleted,
    (s) => isOpen(s) && close(),
  );

  return { openActionSheet, close };
}

function useMediaMode({ actions, navigator }: Pick<ScreenContext, 'actions' | 'navigator'>, isFullScreen: boolean) {
  const [isInView, setInView] = useState(true);
  useOnFocus(() => setInView(true));
  useOnBlur(() => setInView(navigator.isInView())); // it stays in view under a sheet
  useEffect(() => {
    if (!isInView) return;
    actions.setIsDisplayMediaMode(true);
    actions.setStatusBarHidden(isFullScreen);
    // Also runs before the effect repeats with a new isFullScreen, so the settings are dropped and
    // set again at once.
    return () => {
      actions.setIsDisplayMediaMode(false);
      actions.setStatusBarHidden(false);
    };
  }, [actions, isInView, isFullScreen]);
  // Kept apart from the effect above: in that cleanup, turning full screen on would immediately
  // turn it off again.
  useEffect(() => () => void actions.setAppFullScreen(false), [actions]);
}
