/*
 * Shows the same profile rows as the account settings but without the links, and ties saving to
 * the top bar's action whether or not anything was edited.
 */
import { Form, Section } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { ProfileRows } from './ProfileRows';
import { useProfileForm } from './useProfileForm';

/** The user's profile form on its own. */
export const EditProfile: Screen = (screen) => {
  useTopBar({ onPressAction: useProfileForm(screen) });
  return (
    <Form>
      <Section>
        <ProfileRows />
      </Section>
    </Form>
  );
};
