import { useRef, useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ItemRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import type { MemberChoice } from '@/screens/shared/scoreEntries/entryKind';
import { SelectMember } from '@/screens/shared/scores/SelectMember';
import { generalSportsScoreTitle } from '@/sports/scoreHelpers';
import { useField } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import type { Play } from './plays';

interface SelectMemberParams extends Pick<Play, 'item' | 'isOpponent'> {
  onRecord: (result: Pick<Play, 'isMade' | 'player'>) => void;
}

const PLAYER_PATH = 'scoreEntry.formData.player';

/** Asks who made the play that was tapped on the live counter, and whether it scored. */
export const GeneralSportSelectMember: Screen<SelectMemberParams> = ({ route, ...context }) => {
  const { item, isOpponent, onRecord } = route;
  const { navigator } = context;
  const s = useStyles();
  const [player, setPlayer] = useField<MemberChoice | undefined>(PLAYER_PATH);
  const [isAssignedLater, setAssignedLater] = useState(isOpponent);
  const isRecorded = useRef(false);
  useTopBar({ title: generalSportsScoreTitle(item.name) });

  function onPressAssignLater() {
    if (isOpponent) return;
    setAssignedLater(!isAssignedLater);
    setPlayer(undefined);
  }
  function record(isMade: boolean) {
    if (isRecorded.current) return; // the buttons still take taps while the screen slides away
    isRecorded.current = true;
    onRecord({ isMade, player: isAssignedLater ? undefined : player });
    void navigator.pop();
  }

  const disabled = !isAssignedLater && !player;
  const assignLater = (
    <ItemRow title={t('assignLaterButtonText')} icon="person" selected={isAssignedLater} onPress={onPressAssignLater} />
  );
  const onPressAddLineups = () => navigator.showModal('selectLineups', { isModal: true, isSaveButton: true });
  return (
    <>
      <View style={s.members}>
        {isOpponent ? (
          assignLater
        ) : (
          <SelectMember
            {...context}
            isModal
            model={PLAYER_PATH}
            onPressSelectMember={() => setAssignedLater(false)}
            footer={
              <>
                {assignLater}
                <Button type="flat" text="addLineupsButtonText" onPress={onPressAddLineups} />
              </>
            }
          />
        )}
      </View>
      <View style={s.results}>
        {item.type === 'scoreMethods' && item.success && (
          <Button fills type="secondary" text="missButtonText" disabled={disabled} onPress={() => record(false)} />
        )}
        <Button
          fills
          text={item.type === 'scoreMethods' ? { text: `+${item.point}P` } : 'confirmButtonText'}
          disabled={disabled}
          onPress={() => record(true)}
        />
      </View>
    </>
  );
};

const useStyles = styles((colors) => ({
  members: { flex: 1, backgroundColor: colors.background },
  results: {
    flexDirection: 'row',
    gap: 16,
    paddingHorizontal: 16,
    paddingVertical: 12,
    backgroundColor: colors.content,
  },
}));
