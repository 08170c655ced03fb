/*
 * Shows the profile form above the links to the theme, e-mail and password screens and the button
 * for deleting the account. The edits live in the store, not in this component: an effect has
 * `checkUserEdited` look at them whenever they change, and `underEditing` then decides whether a
 * save button is shown and whether the form counts as idle. The three links go through `openOver`,
 * while the deletion screen is pushed directly.
 */
import { useEffect } from 'react';
import { Button } from '@/components/buttons/Button';
import { Form, Section } from '@/components/layout/Form';
import { LinkRow } from '@/components/rows/Row';
import { translateDynamic } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { ProfileRows } from './ProfileRows';
import { useProfileForm } from './useProfileForm';

/** The user's profile form, and the links to their other account settings. */
export const AccountSettings: Screen = (screen) => {
  const { actions, navigator } = screen;
  const save = useProfileForm(screen);
  const isEdited = useStore(({ auth }) => auth.underEditing);
  const { openOver } = useOwnForm(['auth.formData', 'files'], { isIdle: !isEdited });
  const theme = useStore(({ styles }) => styles.currentTheme);
  const form = useStore(({ auth }) => auth.formData);
  // Files are kept outside `auth.formData`, so the effect below depends on both and runs again
  // when either changes.
  const files = useStore((state) => state.files);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the form counts too
  useEffect(() => void actions.checkUserEdited(files), [actions, form, files]);
  // Without edits the list is empty and no save button is offered.
  useTopBar({ right: isEdited ? [{ text: 'saveNavButton' }] : [], onPressAction: save });

  return (
    <Form>
      <Section>
        <ProfileRows />
      </Section>
      <Section menu>
        <LinkRow
          label="themes"
          value={translateDynamic(theme)}
          onPress={() => openOver(() => navigator.push('theme'), [])}
        />
        <LinkRow label="updateEmail" onPress={() => openOver(() => navigator.push('updateEmail'))} />
        <LinkRow label="changePassword" onPress={() => openOver(() => navigator.push('changePassword'))} />
      </Section>
      <Button type="flat" danger text="deleteAccountBtnTxt" onPress={() => navigator.push('deleteAccount')} />
    </Form>
  );
};
