// Helpers for the tests of the album's viewers and their sheets.
import { act, fireEvent, screen } from '@testing-library/react-native';
import { storage } from '@/api/storage';
import type { InputFilter } from '@/store/album/fileModel';
import type { AlbumNamespace } from '@/store/album/namespaces';
import type { Row } from '../standin/tables';
import { mountApp } from './app';

const PAGE_WIDTH = 400;
export const video = { originType: 'video/mp4', url: 'media:drawn/clip.mp4', duration: 120 };

const { store } = globalThis.standIn;
export const userIdOf = (name: string) => store.find('users', { email: `${name}@example.com` })!.id;
export const teamId = () => store.find('teams', { name: 'Alder Park Comets' })!.id;

/** Makes these the album's files, in this order. By default each is a private photo that Bob uploaded. */
export function seedFiles(...files: Partial<Row<'albumFiles'>>[]) {
  store.remove('albumFiles', { teamId: teamId() });
  return files.map((fields, i) => {
    const at = new Date(2024, 5, 30 - i, 12).toISOString();
    const photo = { originType: 'image', url: `media:drawn/field-baseball-${i}.png`, width: 640, height: 480 };
    const upload = { teamId: teamId(), userId: userIdOf('bob'), recordedAt: at, sentAt: at };
    return store.add('albumFiles', { ...photo, ...upload, publishLevel: 'private', ...fields }).id;
  });
}

export async function mountAlbum(as = 'ann') {
  await storage.save('isShownVideosSwipeGuide', true);
  await storage.save('isShownEventCoachMarks', 'ALL_SHOWN');
  const app = await mountApp({ as: `${as}@example.com` });
  const { actions, getState } = app;
  return {
    ...app,
    routes: () => getState().route.names,
    /** As a link opens it: nothing plays, so no timer hides the buttons during the test. */
    async openFile(id?: number) {
      await app.open('albumFileDetail', { fileId: `${id}`, isFromPush: true });
      await screen.findByTestId('albumFilePage');
    },
    /** With a filter, over the list of a tag. */
    async openSwiper(index: number, filter?: InputFilter) {
      const namespace: AlbumNamespace = filter ? 'tagAlbumFiles' : 'albumFiles';
      await act(async () => (filter ? actions.fetchTagAlbumFiles(filter) : actions.fetchAlbumFiles()));
      await app.open('albumFileSwiper', { namespace, fileId: getState()[namespace].data[index]!.id });
      const layout = { width: PAGE_WIDTH, height: 700 };
      await fireEvent(await screen.findByTestId('pager'), 'layout', { nativeEvent: { layout } });
      await fireEvent(screen.getByTestId('pagerList'), 'layout', { nativeEvent: { layout } });
      await fireEvent(screen.getByTestId('pagerList'), 'contentSizeChange', 100 * PAGE_WIDTH, 700);
      await screen.findByTestId('albumFilePage');
    },
  };
}

/** The buttons over a video that has ended are no longer hidden by a timer. */
export const endVideo = () => fireEvent(screen.getByTestId('video'), 'end');

/** Scrolls the swiper to a page; a fraction leaves it between two. */
export const swipeTo = (page: number) =>
  fireEvent.scroll(screen.getByTestId('pagerList'), {
    nativeEvent: {
      contentOffset: { x: page * PAGE_WIDTH, y: 0 },
      contentSize: { width: 100 * PAGE_WIDTH, height: 700 },
      layoutMeasurement: { width: PAGE_WIDTH, height: 700 },
    },
  });
