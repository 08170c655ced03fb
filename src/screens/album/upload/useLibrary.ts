import { useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { getLibraryAccess, onLibraryChange, readLibraryPage } from '@/platform/mediaLibrary';
import type { LibraryAccess, LibraryPage } from '@/platform/mediaTypes';
import { createObservable, useObservable } from '@/utils/observable';
import { selectableFile } from './limits';

const PAGE_SIZE = 100;

interface LibraryState extends LibraryPage {
  /** Missing until the system has answered. */
  access?: LibraryAccess;
  error?: unknown;
}

/** Reads on past pages with nothing to offer, since the grid asks for more only after it has grown. */
async function getLocalFiles(after?: string): Promise<LibraryPage> {
  const { entries, nextCursor } = await readLibraryPage(PAGE_SIZE, after);
  const offered = entries.filter(selectableFile);
  return offered.length || !nextCursor ? { entries: offered, nextCursor } : getLocalFiles(nextCursor);
}

function createLibrary() {
  const state = createObservable<LibraryState>({ entries: [] });
  let pending: Promise<LibraryState> | undefined;
  /** The newest read wins. */
  async function show(read: Promise<LibraryState>) {
    pending = read;
    const next = await read.catch((error) => ({ access: 'all' as const, ...state.get(), error }));
    if (pending !== read) return;
    pending = undefined;
    state.set(next);
  }
  async function readFirstPage(ask: boolean): Promise<LibraryState> {
    const access = await getLibraryAccess(ask);
    return access === 'none' ? { access, entries: [] } : { access, ...(await getLocalFiles()) };
  }
  async function readNextPage({ access, entries, nextCursor }: LibraryState): Promise<LibraryState> {
    const page = await getLocalFiles(nextCursor);
    return { access, entries: [...entries, ...page.entries], nextCursor: page.nextCursor };
  }
  return {
    state,
    load: (ask = false) => show(readFirstPage(ask)),
    loadMore: () => !pending && state.get().nextCursor && show(readNextPage(state.get())),
  };
}

/** The entries of the device's library that may be uploaded, page by page. It asks for access when it mounts. */
export function useLibrary() {
  const [{ state, load, loadMore }] = useState(createLibrary);
  const library = useObservable(state);
  const { access } = library;
  useEffect(() => void load(true), [load]);
  // The user may widen the access in the system's own sheet, or in its settings.
  useEffect(() => (access === 'limited' ? onLibraryChange(() => load()) : undefined), [access, load]);
  useEffect(() => {
    if (access !== 'none') return;
    const subscription = AppState.addEventListener('change', (now) => now === 'active' && load());
    return () => subscription.remove();
  }, [access, load]);
  return { ...library, reload: () => load(), loadMore };
}
