import { useEffect, useEffectEvent } from 'react';
import { showSnackbar } from '@/components/feedback/snackbar';

/** Says on a game's page what wasn't saved before the app ended, if there is a `text`. `open` leads to its "Retry". */
export function useUnsavedNotice(text: string | undefined, open: () => unknown, detail?: string) {
  const handleOpen = useEffectEvent(() => open());
  useEffect(() => {
    if (!text) return;
    return showSnackbar(text, { detail, stays: true, action: { text: 'continue', run: () => handleOpen() } });
  }, [text, detail]);
}
