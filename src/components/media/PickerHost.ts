import { createContext } from 'react';

/** The form that the files are picked for. They can take a while to come, and it may be covered or closed by then. */
export interface PickerHost {
  /**
   * Runs `onPick` with what `open` resolves to, unless that is empty, once the form is in view, on whichever of its pages.
   * Until then the form is kept, although it may be empty. Of what is picked for the same `field`, the last pick counts.
   */
  pickFiles: <File>(
    open: () => Promise<File[]>,
    onPick: (files: File[]) => unknown,
    field?: string,
  ) => Promise<unknown>;
}
export const PickerHostContext = createContext<PickerHost>({
  async pickFiles(open, onPick) {
    const files = await open();
    if (files.length) onPick(files);
  },
});
