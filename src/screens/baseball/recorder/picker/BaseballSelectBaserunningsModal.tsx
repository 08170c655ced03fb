/*
 * Offers the reasons that fit a runner's move, and sends the play once one is chosen. The move
 * waits in the store as the baserunning operation, which opens the box. Choosing completes it with
 * a reason, and cancelling clears the sequence.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { t } from '@/i18n/t';
import { isRecorderBusy } from '@/store/baseball/baseballPlaysState';
import type { BaseballBaserunningReason } from '@/store/baseball/recorder/playRules';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { useTheme } from '@/theme/theme';
import { PickerBox, PickerRow } from './PickerBox';
import { getMoveFacts, possibleReasons } from './reasonChoices';

/** Asks why the runner whom the scorer has dragged to a base moved there, or was out. */
export function BaseballSelectBaserunningsModal() {
  const { actions, getState } = useAppStore();
  const colors = useTheme();
  // The box waits while a layer is open on the field, even if there is already an operation to ask
  // about.
  const { operation, isAsked, lastPlay, hasPitches } = useStore(({ baseballPlays }) => ({
    operation: baseballPlays.baserunningsOperation,
    isAsked: !!baseballPlays.baserunningsOperation && !baseballPlays.layer,
    lastPlay: baseballPlays.lastPlay,
    hasPitches: baseballPlays.pitchings.length > 0,
  }));
  const isBusy = useStore(isRecorderBusy);

  async function choose(reason: BaseballBaserunningReason) {
    // Checked in the store and not by `isBusy`, which is only as fresh as the last render: a
    // second tap could come before the rows are disabled.
    if (isRecorderBusy(getState())) return;
    // The reason has to be in the store before the play is created, as the call below is given
    // nothing.
    actions.setBaserunningsResult(reason);
    await actions.createBaseballPlays();
  }
  // Does nothing while a play is being sent, so the sequence isn't cleared in the middle of it.
  const cancel = () => isBusy || actions.clearBaseballSequence();

  const [shown, setShown] = useState(operation); // kept while the box fades out
  // Setting state during render makes React render again at once; the comparison keeps that from
  // repeating. An operation that has been cleared is not copied.
  if (operation && operation !== shown) setShown(operation);
  const isSafe = !!shown?.safe;
  return (
    <PickerBox
      isOpen={isAsked}
      title={t(isSafe ? 'safe' : 'out')}
      titleColor={isSafe ? colors.mainText : colors.outText}
      isBusy={isBusy}
      onClose={cancel}
      footer={
        <View style={{ padding: 10 }}>
          <Button type="secondary" text="cancel" disabled={isBusy} onPress={cancel} />
        </View>
      }
    >
      {shown &&
        possibleReasons(isSafe, getMoveFacts(lastPlay, shown, hasPitches)).map(({ reason, badge }) => (
          <PickerRow key={reason} text={reason} badge={badge} disabled={isBusy} onPress={() => choose(reason)} />
        ))}
    </PickerBox>
  );
}
