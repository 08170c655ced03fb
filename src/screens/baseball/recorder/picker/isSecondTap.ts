import { createDoubleTapCheck } from '@/utils/createDoubleTapCheck';

/** Shared by the field and the pickers, which open and close under the finger. */
export const isSecondTap = createDoubleTapCheck();
