import { TextRow } from '@/components/fields';
import { ProfilePhotoRow } from '@/components/media/Attachments';
import { useStore } from '@/store/kit/hooks';
import { PersonalRows } from './PersonalRows';

/** The profile form's rows: the public fields, then the private ones. */
export function ProfileRows() {
  const stored = useStore(({ auth }) => auth.formData?.profileImage);
  return (
    <>
      <ProfilePhotoRow stored={stored} />
      <TextRow model="auth.formData.name" placeholder="name" />
      <PersonalRows form="auth.formData" />
    </>
  );
}
