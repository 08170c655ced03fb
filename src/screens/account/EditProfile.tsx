import { Form, Section } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { ProfileRows } from './ProfileRows';
import { useSaveProfile } from './useSaveProfile';

/** The user's profile form on its own. */
export const EditProfile: Screen = (screen) => {
  const isBusy = useStore(({ auth }) => !!(auth.loading || auth.updating) || !auth.formData);
  const { save } = useSaveProfile(screen);
  useTopBar({ onPressAction: save });
  return (
    <Form busy={isBusy}>
      <Section>
        <ProfileRows />
      </Section>
    </Form>
  );
};
