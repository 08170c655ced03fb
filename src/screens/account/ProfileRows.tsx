import { TextRow } from '@/components/fields';
import { PortraitRow } from '@/components/media/attachments';
import { useStore } from '@/store/kit/use';
import { PersonalRows } from './PersonalRows';

/** The profile form's rows: the public fields, then the private ones. */
export function ProfileRows() {
  const stored = useStore(({ auth }) => auth.formData?.profileImage);
  return (
    <>
      <PortraitRow stored={stored} />
      <TextRow model="auth.formData.name" placeholder="name" />
      <PersonalRows form="auth.formData" />
    </>
  );
}
