import { SwitchField } from '@/components/fields';
import { useField } from '@/store/kit/hooks';

/** The switch that makes the form's team public. */
export function PublicSwitch() {
  const [type, write] = useField<string>('team.data.teamType');
  return (
    <SwitchField
      label="publicTeamInfo"
      value={type === 'public'}
      onChange={(isPublic) => write(isPublic ? 'public' : 'private')}
    />
  );
}
