import { Form, Section } from '@/components/Form';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore } from '@/store/kit/use';
import { ProfileRows } from './ProfileRows';
import { useSaveProfile } from './save';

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
