import { useEffect, useRef, useState } from 'react';
import { messageOf } from '@/api/errors';
import type { FieldError } from '@/api/records';
import { snackbar } from '@/components/snackbar';
import type { Walker } from '@/screens/kit/screen';

/**
 * Saves the open event and closes its form once the server has taken it: what it refuses can be mended there. Whoever
 * closes the form before is told all the same. The first event for followers is explained before it is sent.
 */
export function useSave({ actions, getState, navigator }: Walker, send: () => Promise<unknown>) {
  const [isSaving, setSaving] = useState(false);
  const isOpen = useRef(true);
  const takeBack = useRef<() => void>(undefined);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  const save = async () => {
    if (isSaving) return;
    setSaving(true);
    takeBack.current?.();
    actions.setPublishSettingModalVisible(false);
    await send();
    if (!isOpen.current) return;
    const { error } = getState().event;
    setSaving(false);
    if (!error) return navigator.dismissModal();
    if (!(error as Partial<FieldError>).fieldNames) takeBack.current = snackbar(messageOf(error));
  };
  const ask = () => {
    const { isShowedPublishSettingPop, formData } = getState().event;
    if (isShowedPublishSettingPop || formData.publishLevel !== 'fan') return save();
    actions.setPublishSettingModalVisible(true);
  };
  return { isSaving, save, ask };
}
