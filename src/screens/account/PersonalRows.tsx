/*
 * Draws the birthday and gender rows of either form, each followed by the errors of its own path.
 */
import { ChoiceRow, FieldErrors } from '@/components/fields';
import { t } from '@/i18n/t';
import { DateRow } from '@/screens/shared/dates/DateRow';
import type { RootState } from '@/store/kit/types';

interface PersonalRowsProps {
  /**
   * The start of the model paths below: 'auth.formData' makes 'auth.formData.birthday' and
   * 'auth.formData.gender', so both forms need these two field names.
   */
  form: 'signupForm' | 'auth.formData';
  errors?: (state: RootState) => unknown;
}

/** The optional personal fields, in the sign-up form and the profile form. */
export const PersonalRows = ({ form, errors }: PersonalRowsProps) => (
  <>
    <DateRow model={`${form}.birthday` as const} label="birthday" start="1990-01-01T00:00:00" />
    <FieldErrors of={`${form}.birthday`} errors={errors} />
    <ChoiceRow
      model={`${form}.gender` as const}
      label="gender"
      choices={[
        ['', t('unspecified')],
        ['male', t('male')],
        ['female', t('female')],
      ]}
    />
    <FieldErrors of={`${form}.gender`} errors={errors} />
  </>
);
