/*
 * Lets the user drag gloves to tell which fielders had the ball. In a mode with one drop, that
 * drop is sent at once with its place on the field. Otherwise each drop adds a fielder to the
 * order in the store, the ball moves there, and the button in the middle sends the whole order,
 * after a question about the error if needed. Every way of sending goes through `send`, which lets
 * only the first one pass.
 */
import { useRef, useState } from 'react';
import { Animated, Pressable, StyleSheet, Text } from 'react-native';
import type { BaseballSituation } from '@/api/records';
import { showActionSheet } from '@/components/dialogs/dialogs';
import { draggable, tapProps } from '@/components/layout/draggable';
import { t } from '@/i18n/t';
import { positionLabel, spokenPosition } from '@/sports/baseball';
import { isRecorderBusy } from '@/store/baseball/baseballPlaysState';
import { getFielder } from '@/store/baseball/recorder/situation';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { useTheme } from '@/theme/theme';
import { Ball } from '../field/Ball';
import {
  basePlaces,
  type FieldLayout,
  fielderPlaces,
  fielderPositions,
  type Point,
  pitchButtonPlace,
  toPlace,
  toPoint,
} from '../field/fieldLayout';
import { describePlayer, isPlayer } from '../field/PlayerBadge';
import { useDrag } from '../field/useDrag';
import { Dimmed } from './Dimmed';
import { hasOneDrop, selectFieldingMode } from './fieldingMode';
import { Glove } from './Glove';

interface FieldingProps {
  layout: FieldLayout;
  next: BaseballSituation;
  isSoftball: boolean;
}

/** Asks who had the ball, in the order in which the gloves are dragged. */
export function BaseballPlayByPlayFielding({ layout, next, isSoftball }: FieldingProps) {
  const { actions } = useAppStore();
  const { mainColor, buttonText } = useTheme();
  const mode = useStore(selectFieldingMode);
  const isBusy = useStore(isRecorderBusy);
  const throwOrder = useStore(({ baseballPlays }) => baseballPlays.fieldingList);
  // False in a mode with one drop, so neither the ball nor the done button shows there.
  const hasThrows = throwOrder.length > 0 && !hasOneDrop(mode);
  // A ref, because it must change at once and not with the next render. It isn't set back, so
  // after sending, this instance accepts nothing more.
  const isSent = useRef(false); // a second drop or tap before the spinner shows
  // Made once and then only animated. Without earlier throws the ball starts at home plate;
  // otherwise it starts beside the last fielder's usual place.
  const [ball] = useState(() => {
    const last = throwOrder.at(-1); // something may have closed the recorder in between
    return new Animated.ValueXY(
      last ? besideOf(toPoint(layout, fielderPlaces[last]!)) : toPoint(layout, basePlaces[0]!),
    );
  });

  // `enter` has to write the fielding to the store before `createBaseballPlays`, which is given no
  // arguments.
  const send = (enter: () => void) => {
    if (isSent.current) return;
    isSent.current = true;
    enter();
    void actions.createBaseballPlays();
  };

  function drop(position: number, at: Point) {
    if (isBusy || isSent.current) return;
    // The drop point is turned into fractions of the field's width, so that what is stored doesn't
    // depend on the size of the screen.
    if (hasOneDrop(mode)) return send(() => actions.setBaseballFielding([position], toPlace(layout, at)));
    // Nobody throws to himself, so a repeated drop of the last glove is ignored. After 6-4,
    // another drop of 4 does nothing, while 6 may follow as 6-4-6.
    if (throwOrder.at(-1) === position) return;
    actions.addBaseballFielder(position);
    Animated.timing(ball, { toValue: besideOf(at), duration: 500, useNativeDriver: false }).start();
  }

  // Runs only from the done button, which needs at least one throw, so `fielders[0]` exists.
  function finish() {
    const fielders = [...throwOrder];
    if (mode !== 'error') return send(() => actions.setBaseballFielding(fielders));
    const sendError = (by: number) => send(() => actions.setBaseballErrorFielding(fielders, by));
    const isAnybodyKnown = fielders.some((position) => isPlayer(getFielder(next, position)));
    // A question makes sense only with several fielders of whom at least one is known by name. For
    // 6-3 with neither known, the error goes to 6 without asking; with only 3 known, both are
    // offered and 6 is called unspecified.
    if (fielders.length === 1 || !isAnybodyKnown) return sendError(fielders[0]!);
    const choices = fielders.map((position) => ({
      text: describeFielder(next, position),
      run: () => sendError(position),
    }));
    // Nothing is sent until a choice runs, so `isSent` stays false while the sheet is open.
    showActionSheet(t('whoDidError'), choices);
  }

  // The done button takes the place that the pitch button has on the field.
  const { x, y } = toPoint(layout, pitchButtonPlace);
  return (
    <Dimmed layout={layout} isBusy={isBusy} onCancel={() => actions.clearBaseballSequence()}>
      {fielderPositions.map((position) => (
        <DraggableGlove key={position} layout={layout} position={position} onDrop={(at) => drop(position, at)} />
      ))}
      {hasThrows && (
        <Animated.View pointerEvents="none" style={[s.ball, { transform: ball.getTranslateTransform() }]}>
          <Ball size={BALL_SIZE} isSoftball={isSoftball} />
        </Animated.View>
      )}
      {hasThrows && !isBusy && (
        <Pressable
          role="button"
          aria-label={t('fieldingDone')}
          style={({ pressed }) => [
            s.done,
            { left: x - DONE_SIZE / 2, top: y - DONE_SIZE / 2, backgroundColor: mainColor },
            pressed && s.pressed,
          ]}
          onPress={finish}
        >
          <Text
            allowFontScaling={false}
            numberOfLines={1}
            adjustsFontSizeToFit
            style={[s.doneText, { color: buttonText }]}
          >
            {t('fieldingDone')}
          </Text>
          <Text
            allowFontScaling={false}
            numberOfLines={1}
            adjustsFontSizeToFit
            style={{ fontSize: 11, color: buttonText }}
          >
            {throwOrder.join('-')}
          </Text>
        </Pressable>
      )}
    </Dimmed>
  );
}

function describeFielder(next: BaseballSituation, position: number) {
  const player = getFielder(next, position);
  return `${positionLabel(position, false)} ${isPlayer(player) ? describePlayer(player) : t('unspecified')}`;
}

interface DraggableGloveProps {
  layout: FieldLayout;
  position: number;
  onDrop: (at: Point) => void;
}

/**
 * Turns the distance that `useDrag` reports into a point on the field. After a drop the glove
 * stays where it was left, and the next drag goes on from there, still measured from `home`; only
 * a cancelled touch sends it back.
 */
function DraggableGlove({ layout, position, onDrop }: DraggableGloveProps) {
  const home = toPoint(layout, fielderPlaces[position]!);
  const drag = useDrag({
    onDrop: (by) => onDrop({ x: home.x + by.x, y: home.y + by.y }),
    onCancel: () => drag.moveTo({ x: 0, y: 0 }),
  });
  // The area that takes the touch is larger than the glove: for players of 46 it is 70 and the
  // glove's size is 54, which leaves 8 on each side.
  const size = layout.playerSize + 24;
  return (
    <Animated.View
      aria-label={spokenPosition(position, false)}
      {...tapProps(() => onDrop(home))} // without a finger, the fielder has the ball where he stands
      {...drag.handlers}
      style={[
        draggable,
        s.glove,
        { left: home.x - size / 2, top: home.y - size / 2, width: size, height: size, transform: drag.transform },
      ]}
    >
      <Glove position={position} size={layout.playerSize + 8} />
    </Animated.View>
  );
}

const BALL_SIZE = 22;
/**
 * The ball's style shifts it by half its size, so a point means its centre. This moves the centre
 * 22 to the right and 22 down, where it doesn't hide the middle of the glove.
 */
const besideOf = ({ x, y }: Point) => ({ x: x + BALL_SIZE, y: y + BALL_SIZE });
const DONE_SIZE = 64;

const s = StyleSheet.create({
  glove: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
  ball: { position: 'absolute', left: -BALL_SIZE / 2, top: -BALL_SIZE / 2 },
  done: {
    position: 'absolute',
    width: DONE_SIZE,
    height: DONE_SIZE,
    borderRadius: DONE_SIZE / 2,
    padding: 4,
    alignItems: 'center',
    justifyContent: 'center',
  },
  doneText: { fontSize: 14, fontWeight: '700' },
  pressed: { opacity: 0.6 },
});
