import { SpecView } from '@/components/text/SpecView';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';

/** Tips for a sign-up that doesn't work. */
export const RegistrationNotes: Screen = () => (
  <SpecView
    items={([0, 1, 2, 3] as const).map((i) => ({
      text: t(`registrationNotes.items.${i}.text`),
      subText: t(`registrationNotes.items.${i}.subText`),
    }))}
  />
);
