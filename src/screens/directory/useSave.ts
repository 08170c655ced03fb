import { useState } from 'react';
import { messageOf } from '@/api/errors';
import type { FieldError } from '@/api/records';
import { snackbar } from '@/components/snackbar';
import type { TextKey } from '@/i18n/t';
import type { Walker } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore, useTurnedTrue } from '@/store/kit/use';

interface Saving {
  key: 'location' | 'opponent' | 'season' | 'tournament' | 'opponentMember';
  /** The slice's sign that the server has taken it. */
  flag: 'created' | 'updated';
  send: () => unknown;
  /** Told then. */
  text?: TextKey;
}

/** Saves a form, which closes once the server has taken what was typed: what it refuses can be mended there. */
export function useSave({ actions, navigator }: Walker, { key, flag, send, text }: Saving) {
  const [isDone, setDone] = useState(false);
  useTurnedTrue(
    (state) => state[key][flag],
    () => {
      setDone(true);
      void navigator.dismissModal();
      if (text) snackbar(text);
    },
  );
  useTurnedTrue(
    (state) => !state[key].creating && !state[key].updating && state[key].error,
    (state) => {
      const error = state[key].error as Partial<FieldError>;
      if (!error.fieldNames) snackbar(messageOf(error));
    },
  );
  const isBusy = useStore((state) => !!(state[key].creating || state[key].updating || state[key].loading)) || isDone;
  useTopBar({
    right: [{ text: 'saveNavButton', disabled: isBusy }],
    onPressAction() {
      actions.change(`${key}.${flag}`, false);
      return send();
    },
  });
  return isBusy;
}
