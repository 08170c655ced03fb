/*
 * Keeps the state of the full-screen swiper over an album list: whether it is open, which file it
 * shows, which one was deleted and whether the swipe guide is visible. Each action carries the
 * namespace of its list, so the lists' swipers don't affect each other. Ending a swiper puts
 * everything back to the start values.
 */
import { storage } from '@/api/storage';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import type { AlbumNamespace } from './namespaces';

const GUIDE_KEY = 'isShownVideosSwipeGuide';

/**
 * A `deletedIndex` of -1 means that no file was deleted, as 0 is a valid position.
 */
const initial = () => ({ currentIndex: 0, deletedIndex: -1, started: false, showGuide: false });

const swiper = slice('albumFilesSwiper', initial, {
  START: (s, { currentIndex }: { currentIndex: number }) => set(s, { started: true, currentIndex }),
  SET_INDEX: (s, { currentIndex }: { currentIndex: number }) => set(s, { currentIndex }),
  SET_DELETED_INDEX: (s, { deletedIndex }: { deletedIndex: number }) => set(s, { deletedIndex }),
  SHOW_GUIDE: { showGuide: true },
  HIDE_GUIDE: { showGuide: false },
  SET_SHOWN_GUIDE: { showGuide: false },
  END: initial,
});

export { swiper as albumFilesSwiperSlice };

export const startAlbumFilesSwiper = (currentIndex: number, namespace: AlbumNamespace) =>
  swiper.START({ currentIndex, namespace });
export const setAlbumFilesSwiperIndex = (currentIndex: number, namespace: AlbumNamespace) =>
  swiper.SET_INDEX({ currentIndex, namespace });
export const setAlbumFilesSwiperDeletedIndex = (deletedIndex: number, namespace: AlbumNamespace) =>
  swiper.SET_DELETED_INDEX({ deletedIndex, namespace });
export const endAlbumFilesSwiper = (namespace: AlbumNamespace) => swiper.END({ namespace });

/** The swipe guide is shown once per installation. */
export const getShowAlbumFilesSwipeGuide =
  (namespace: AlbumNamespace): Thunk =>
  async (dispatch) => {
    // A missing value counts as not shown, so the guide appears.
    const wasShown = (await storage.get(GUIDE_KEY)) === true;
    dispatch(wasShown ? swiper.HIDE_GUIDE({ namespace }) : swiper.SHOW_GUIDE({ namespace }));
  };
export const setShowAlbumFilesSwipeGuide =
  (namespace: AlbumNamespace): Thunk<void> =>
  (dispatch) => {
    // Not awaited: the guide disappears without waiting for the storage.
    void storage.save(GUIDE_KEY, true);
    dispatch(swiper.SET_SHOWN_GUIDE({ namespace }));
  };
