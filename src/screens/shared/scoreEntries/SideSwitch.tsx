import { Button } from '@/components/buttons/Button';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { ItemRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import { only, useField, useStore } from '@/store/kit/hooks';

/** Shows whose entries are listed, ours or (`isFlipped`) the opponent's, and switches to the other side. */
export function SideSwitch() {
  const [isFlipped, setFlipped] = useField<boolean>('isFlipped');
  const { teamName, teamLogo, opponent } = useStore(({ event }) =>
    only(event.data, 'teamName', 'teamLogo', 'opponent'),
  );
  const name = isFlipped ? (opponent?.name ?? t('tbd')) : teamName;
  return (
    <ItemRow
      title={name}
      avatar={<Avatar size={48} text={name} picture={isFlipped ? undefined : avatarURL(teamLogo)} />}
    >
      <Button type="flat" text="switchTeam" onPress={() => setFlipped(!isFlipped)} />
    </ItemRow>
  );
}
