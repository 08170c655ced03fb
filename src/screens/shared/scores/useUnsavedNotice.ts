import { useEffect, useEffectEvent, useState } from 'react';
import { showSnackbar } from '@/components/feedback/snackbar';
import { useOnBlur, useOnFocus, useOnOverlaysClosed } from '@/navigation/focus';
import { useOtherScorers } from './useOtherScorers';

interface Unsaved {
  text: string;
  detail?: string;
  /** It may have been saved. The page looks again and again until it knows. */
  isUnsure?: boolean;
}

/**
 * Says on a game's page, while it is in view, what wasn't saved before the app ended. `find` looks for it each time the
 * page comes into view, and when the `game` that it is given changes. `open` leads to its "Retry".
 */
export function useUnsavedNotice<Game>(
  game: Game,
  find: (game: Game) => Promise<Unsaved | undefined>,
  open: () => unknown,
) {
  const [isInView, setInView] = useState(false);
  const [unsaved, setUnsaved] = useState<Unsaved>();
  useOtherScorers(async () => {
    if (!unsaved?.isUnsure) return;
    const found = await find(game);
    setUnsaved((shown) => shown && found); // the page may have left the view
  });
  useOnFocus(() => setInView(true));
  useOnOverlaysClosed(() => setInView(true));
  useOnBlur(() => {
    setInView(false);
    setUnsaved(undefined);
  });
  const look = useEffectEvent(find);
  useEffect(() => {
    if (!isInView) return;
    let isNewest = true;
    void look(game).then((found) => isNewest && setUnsaved(found));
    return () => {
      isNewest = false;
    };
  }, [isInView, game]);

  const handleOpen = useEffectEvent(() => open());
  const { text, detail } = unsaved ?? {};
  useEffect(() => {
    if (!text) return;
    return showSnackbar(text, { detail, stays: true, action: { text: 'continue', run: () => handleOpen() } });
  }, [text, detail]);
}
