// What the action sheet's buttons do once it has closed.
import { alert, confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { onPressShareFile } from '@/screens/shared/sharing/share';
import type { OpenAlbumFile } from '@/store/album/albumFileForm';
import type { FileTag } from '@/store/album/fileCriteria';
import { isAdministrator } from '@/store/shared/selectors';
import { canEditFile, kindOf } from '../viewer/openFile';

/** Leaves only the tab's first screen below the event, so that going from event to file to event piles nothing up. */
export function openLinkedEvent({ navigator }: ScreenContext, eventId: number) {
  // With feed, albumFiles and albumFile open, this pops two and leaves feed, on which the event is
  // then pushed.
  void navigator.popN(navigator.getCurrentRoutes().length - 1);
  return navigator.push('event', { eventId, from: 'AlbumFileActionModal' });
}

export const linkToEvent = ({ actions, getState, navigator }: ScreenContext, file: OpenAlbumFile) =>
  navigator.showModal('selectEvent', {
    onSave() {
      // The form is filled from this file first, because it may still hold something else. The
      // event id has to be set after that, or filling the form would put the file's previous event
      // back.
      actions.setAlbumFileForm(file.id);
      actions.change('albumFile.formData.eventId', getState().searchEvents.selectedEvent?.id);
      return actions.updateAlbumFile(file);
    },
  });

export function shareFile({ actions, getState }: ScreenContext, file: OpenAlbumFile) {
  // Only private files are held back. The message depends on the right to edit the file, but the
  // offer to publish depends on being an administrator. An editor who isn't one reads that the
  // privacy must change and gets just an OK.
  if (file.publishLevel !== 'private')
    return onPressShareFile(file, { screen: 'albumFile', component: 'components/videos/videoActionModal/Button' });
  const words = { target: t(kindOf(file)) };
  const title = t('albumFile.shareDenied.title', words);
  const message = t(`albumFile.shareDenied.${canEditFile(getState(), file) ? 'messageAdmin' : 'messageMember'}`, words);
  if (!isAdministrator(getState())) return alert(message, title);
  return confirm(message, () => actions.publishAlbumFile(file), {
    title: { text: title },
    yes: 'publicChangeButtonDialog',
  });
}

export const editFile = ({ navigator }: ScreenContext, file: OpenAlbumFile) =>
  navigator.showModal(kindOf(file) === 'photo' ? 'editPhoto' : 'editVideo', { fileId: file.id });

/** The screens that stay below a tag's files. Viewers and the files of other tags are closed. */
const routesBelowTagFiles = new Set(['albumFile.all', 'albumFiles', 'event', 'score', 'post', 'posts']);

export function searchByTag({ actions, navigator }: ScreenContext, fileId: string, { name, filter }: FileTag) {
  const [, ...pushed] = navigator.getCurrentRoutes();
  // `kept` is how many pushed screens stay. With feed, event and albumFile open, the pushed ones
  // are event and albumFile; the second isn't in the set, so `kept` is 1 and one screen is popped.
  // Everything above the first such screen goes too. At -1 nothing is popped.
  const kept = pushed.findIndex((route) => !routesBelowTagFiles.has(route.name));
  if (kept >= 0) void navigator.popN(pushed.length - kept);
  // The request isn't awaited, so the list opens while its files are loading. The page title is
  // set before the push, so the new screen has it from the start.
  void actions.fetchTagAlbumFiles(filter);
  actions.change('album.tagAlbumFiles.pageTitle', name);
  void addUserActivity('', 'albumFiles/ActionModal', `AlbumFile-${fileId}`, ActionType.Tap, 'TagSearch');
  return navigator.push('tagAlbumFiles');
}
