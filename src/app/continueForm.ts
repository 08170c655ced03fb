import { showSnackbar } from '@/components/feedback/snackbar';
import { appConstants } from '@/config/appConstants';
import type { Host } from './host/createHost';
import { isAbout } from './host/isAbout';
import { type ClosedForm, type ReopenOptions, reopenForm } from './host/reopenForm';

/** Opens the form again. If its first loads show that its record was deleted, it closes, and the user is told. */
export function continueForm(host: Host, form: ClosedForm, options?: ReopenOptions) {
  const first = reopenForm(host, form, options);
  if (!first) return;
  const { freshness, requests } = host.store;
  const stop = freshness.onRemoved((kind, id) => {
    if (!isAbout(form, kind, id)) return;
    stop();
    if (form.place === 'overlay') host.dismissOverlay(first.key);
    host.comeBackTo(form.screens.at(-1)!.form.reopenedAs!.key); // what was being added for it is offered again
    host.popTo(first.key);
    host.pop(first.key);
    showSnackbar('label.formOfDeletedRecord');
  });
  setTimeout(async () => {
    await Promise.all([...requests.pendingRequests].map(({ ended }) => ended));
    stop();
  }, appConstants.DRAWING_TIME);
}
