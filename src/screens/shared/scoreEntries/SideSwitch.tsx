import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import type { NullString } from '@/api/records';
import { Button } from '@/components/buttons/Button';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { ItemRow } from '@/components/rows/ItemRow';
import { useIsNarrow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import { only, useAppStore, useField, useStore } from '@/store/kit/hooks';

interface SideSwitchProps {
  /** In place of the game's own names for its sides, which in an individual sport are those of the players. */
  teams?: { name: string; logo?: NullString; opponentName: string };
}

/** Shows whose entries are listed, ours or (`isFlipped`) the opponent's, and switches to the other side. */
export function SideSwitch({ teams }: SideSwitchProps) {
  const isNarrow = useIsNarrow();
  const [isFlipped] = useField<boolean>('isFlipped');
  const { teamName, teamLogo, opponent } = useStore(({ event }) =>
    only(event.data, 'teamName', 'teamLogo', 'opponent'),
  );
  const name = isFlipped ? (teams?.opponentName ?? opponent?.name ?? t('tbd')) : (teams?.name ?? teamName);
  return (
    <ItemRow
      title={name}
      avatar={
        // Large text needs its room for the name.
        !isNarrow && (
          <Avatar size={48} text={name} picture={isFlipped ? undefined : avatarURL(teams ? teams.logo : teamLogo)} />
        )
      }
    >
      <SwitchSideButton />
    </ItemRow>
  );
}

/** Half a row wide at most: the rest is for the name, also in large type. */
export function SwitchSideButton() {
  const { actions, getState } = useAppStore();
  const [isFlipped] = useField<boolean>('isFlipped');
  function choose(side: boolean) {
    actions.change('isFlipped', side);
    actions.change('scoreEntry.chosenSide', undefined);
  }
  // An entry may have turned this list to its side. The next list and its forms begin with the side that was chosen.
  const restore = useEffectEvent(() => {
    const { chosenSide } = getState().scoreEntry;
    if (chosenSide !== undefined) choose(chosenSide);
  });
  useEffect(() => () => restore(), []);
  return (
    <View style={{ maxWidth: '48%' }}>
      <Button isSmall type="secondary" text="switchTeam" onPress={() => choose(!isFlipped)} />
    </View>
  );
}
