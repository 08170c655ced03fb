import { messageOf } from '@/api/errors';
import { confirm, snackbar } from '@/components/ask';
import { t } from '@/i18n/t';
import type { RootState } from '@/store/kit/types';
import { useStore } from '@/store/kit/use';
import type { Walker } from './screen';
import { useTopBar } from './topBar';

/** For the list of those who haven't answered yet: the button that has them reminded, while there is anybody in it. */
export function useRemindButton(
  { actions, getState }: Walker,
  list: 'nonrespondents' | 'nonvoters',
  mayRemind: (state: RootState) => boolean | undefined,
  send: () => Promise<unknown>,
) {
  const canRemind = useStore((s) => s[list].loaded && Object.keys(s[list].data).length > 0 && mayRemind(s));
  const remind = async () => {
    await send();
    const people = getState()[list];
    if (people.message) snackbar(messageOf(people));
    actions.omit(list, 'message');
  };
  useTopBar({
    right: canRemind ? [{ text: 'remindNavButton' }] : [],
    onPressAction: () => confirm(t('remindersConfirmation'), remind),
  });
}
