import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { appName } from '@/platform/device';

/** Opens the form that reports a comment. `kind` tells the support staff where it was written. */
export const reportComment = (
  { navigator }: Pick<ScreenContext, 'navigator'>,
  kind: 'album_file_comment' | 'match_offer_comment',
  id: string,
) =>
  navigator.showModal('inquiryFormModalSheet', {
    inquiryType: 'report',
    subject: t('report'),
    ticketKey: kind,
    ticketValue: id,
    category: 'comment',
    placeholder: t('reportPlaceholder', { title: t('reportcomment'), appName }),
    submitConfirmation: t('sendReportConfirmation'),
  });
