import { SpecView } from '@/components/text/SpecView';
import { t } from '@/i18n/t';

/** The help page about who sees uploaded photos and videos. */
export const AlbumSharingOptionSpecMedia = () => (
  <SpecView items={([0, 1, 2, 3] as const).map((n) => t(`albumSharingOptionSpecMedia.${n}`))} />
);
