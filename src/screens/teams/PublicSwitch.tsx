import { SwitchField } from '@/components/fields';
import { useField } from '@/store/kit/use';

/** Whether everybody can see what the team in the form does. */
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
