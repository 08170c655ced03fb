import { ChoiceRow, FieldErrors } from '@/components/fields';
import { t } from '@/i18n/t';
import { DateRow } from '@/screens/shared/dates/DateRow';
import type { RootState } from '@/store/kit/types';

const selectError = ({ auth }: RootState) => auth.error;

/** The optional personal fields, in the sign-up form and the profile form. */
export const PersonalRows = ({ form }: { form: 'signupForm' | 'auth.formData' }) => (
  <>
    <DateRow model={`${form}.birthday` as const} label="birthday" start="1990-01-01T00:00:00" />
    <FieldErrors of="birthday" errors={selectError} />
    <ChoiceRow
      model={`${form}.gender` as const}
      label="gender"
      choices={[
        ['', t('unspecified')],
        ['male', t('male')],
        ['female', t('female')],
      ]}
    />
    <FieldErrors of="gender" errors={selectError} />
  </>
);
