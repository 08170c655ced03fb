/*
 * Offers the ways into the uploader: a floating button and the notice of an empty list, both
 * disabled while the store says that uploading isn't possible.
 */
import { ActionButton } from '@/components/buttons/ActionButton';
import { Empty } from '@/components/feedback/Empty';
import type { TextKey } from '@/i18n/t';
import type { Navigator } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';

/**
 * With an `eventId` the uploader is opened for that event.
 */
export const openUploader = (navigator: Navigator, eventId?: number) =>
  navigator.showModal('mediaUploader', { eventId });

const useIsUploadable = () => useStore(({ uploadAlbumFiles }) => uploadAlbumFiles.isUploadable);

export function UploadButton({ onPress }: { onPress: () => void }) {
  return <ActionButton name="mediaUploader.galleryTitle" disabled={!useIsUploadable()} onPress={onPress} />;
}

interface NoMediaProps {
  title?: TextKey;
  refreshing: boolean;
  onRefresh: () => void;
  /** Adds the upload button with its text. */
  onUpload?: () => void;
}

/**
 * Without `onUpload` the text is left out as well. The rest, `refreshing` and `onRefresh`, goes to
 * `Empty` unchanged.
 */
export function NoMedia({ title = 'albumFile.empty.title', onUpload, ...refresh }: NoMediaProps) {
  return (
    <Empty
      title={title}
      content={onUpload && 'albumFile.empty.desc'}
      button="albumFile.empty.button"
      disabled={!useIsUploadable()}
      onPress={onUpload}
      {...refresh}
    />
  );
}
