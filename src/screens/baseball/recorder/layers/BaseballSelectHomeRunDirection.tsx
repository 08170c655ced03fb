/*
 * Offers five round buttons along the outfield, one for each direction in a fixed table. A tap
 * stores the fielder, the place and the direction's code, and then creates the play from the
 * store. While the recorder is busy the buttons are disabled and Dimmed shows its spinner;
 * cancelling clears the sequence instead.
 */
import { Pressable, StyleSheet } from 'react-native';
import { Icon } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import { positionLabel } from '@/sports/baseball';
import { isRecorderBusy } from '@/store/baseball/baseballPlaysState';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { useTheme } from '@/theme/theme';
import { type FieldLayout, type Place, toPoint } from '../field/fieldLayout';
import { Dimmed } from './Dimmed';

/** Each direction as it is stored, with the outfielder nearest to it. */
const directions: readonly { location: string; fielder: number; at: Place; angle: number }[] = [
  { location: '7', fielder: 7, at: { x: 0.12, y: 0.17 }, angle: 225 },
  { location: '78', fielder: 7, at: { x: 0.3, y: 0.09 }, angle: 250 },
  { location: '8', fielder: 8, at: { x: 0.5, y: 0.06 }, angle: 270 },
  { location: '89', fielder: 9, at: { x: 0.7, y: 0.09 }, angle: 290 },
  { location: '9', fielder: 9, at: { x: 0.88, y: 0.17 }, angle: 315 },
];

/** Asks where a home run left the field. */
export function BaseballSelectHomeRunDirection({ layout }: { layout: FieldLayout }) {
  const { actions, getState } = useAppStore();
  const { mainColor, buttonText } = useTheme();
  const isBusy = useStore(isRecorderBusy);
  function select(fielder: number, at: Place, location: string) {
    // Reads the store at the moment of the tap, because isBusy is only as fresh as the last
    // render. A quick second tap could otherwise create the play twice.
    if (isRecorderBusy(getState())) return;
    // Must come first: createBaseballPlays takes no arguments, so the choice has to be in the
    // store by then.
    actions.setBaseballFielding([fielder], at, location);
    void actions.createBaseballPlays();
  }
  return (
    <Dimmed layout={layout} isBusy={isBusy} onCancel={() => actions.clearBaseballSequence()}>
      {directions.map(({ location, fielder, at, angle }) => {
        const { x, y } = toPoint(layout, at);
        // Each digit is a position, so '78' becomes the labels of 7 and 8 joined by a hyphen,
        // while '8' gives a single label.
        const name = [...location].map((position) => positionLabel(Number(position), false)).join('-');
        return (
          <Pressable
            key={location}
            role="button"
            aria-label={`${t('homeRun')} ${name}`}
            disabled={isBusy}
            hitSlop={4}
            style={({ pressed }) => [
              s.direction,
              { left: x - SIZE / 2, top: y - SIZE / 2, backgroundColor: mainColor },
              (pressed || isBusy) && s.pressed,
            ]}
            onPress={() => select(fielder, at, location)}
          >
            <Icon name="forward" color={buttonText} style={{ transform: [{ rotate: `${angle}deg` }] }} />
          </Pressable>
        );
      })}
    </Dimmed>
  );
}

/**
 * Half of this is subtracted from each point to centre the button, and the same half is its
 * radius, which makes it a circle.
 */
const SIZE = 48;
const s = StyleSheet.create({
  direction: {
    position: 'absolute',
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.6 },
});
