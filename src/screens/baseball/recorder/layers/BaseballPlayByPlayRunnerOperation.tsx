/*
 * Lets the scorer drag a runner to a base, or tap him, between pitches. While a drag lasts, the
 * parent keeps its origin and current target and draws the possible targets beneath the runners. A
 * drop on a target stores the operation and leaves the badge at that base; any other end of the
 * drag sends it back. When the stored operation no longer concerns the runner, his badge returns
 * to his base as well. Screen readers get the same moves as named actions.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import type { BaseballLineup, BaseballSituation } from '@/api/records';
import { activation, draggable, tapProps } from '@/components/layout/draggable';
import { t } from '@/i18n/t';
import { getRunner } from '@/store/baseball/recorder/situation';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { basePlaces, type FieldLayout, playerBox, toPoint } from '../field/fieldLayout';
import { describePlayer, isPlayer, PlayerBadge } from '../field/PlayerBadge';
import { useDrag } from '../field/useDrag';
import { type DropTarget, findDropTarget, findTargets } from './dropTargets';
import { TargetBox } from './TargetBox';

interface RunnerOperationProps {
  layout: FieldLayout;
  next: BaseballSituation;
  isOurs: boolean;
  onPressRunner: (runner: BaseballLineup) => void;
}

/** The runners between pitches. One who is dragged to a base has moved there, or was out; the reason is asked then. */
export function BaseballPlayByPlayRunnerOperation({ layout, next, isOurs, onPressRunner }: RunnerOperationProps) {
  // Undefined while nobody is dragged, which also hides the targets. With an origin but no target,
  // the boxes are shown and none is highlighted.
  const [drag, setDrag] = useState<{ origin: number; over?: DropTarget }>();
  return (
    <>
      {drag && <DropTargets layout={layout} next={next} {...drag} />}
      {[1, 2, 3].map((base) => {
        const runner = getRunner(next, base);
        return (
          isPlayer(runner) && (
            <DraggableRunner
              key={runner.id}
              layout={layout}
              next={next}
              base={base}
              runner={runner}
              isOurs={isOurs}
              onDrag={setDrag}
              onPress={() => onPressRunner(runner)}
            />
          )
        );
      })}
    </>
  );
}

interface DraggableRunnerProps extends Omit<RunnerOperationProps, 'onPressRunner'> {
  base: number;
  runner: BaseballLineup;
  /** Called when the drag begins, when the runner comes over another target, and without a drag at its end. */
  onDrag: (drag?: { origin: number; over?: DropTarget }) => void;
  onPress: () => void;
}

function DraggableRunner({ layout, next, base, runner, isOurs, onDrag, onPress }: DraggableRunnerProps) {
  const { actions } = useAppStore();
  // True while the stored operation is about this runner, so from his drop until that operation is
  // cleared or replaced.
  const isMoved = useStore(({ baseballPlays }) => baseballPlays.baserunningsOperation?.runner.id === runner.id);
  // Drags are reported as distances from this point, so it is added to find a target and
  // subtracted to place the badge.
  const home = toPoint(layout, basePlaces[base]!);
  // With runners on first and second, for example, the one on first can't pass the other, so his
  // only targets are safe and out at first.
  const targets = findTargets(next, base);
  // Undefined means that no drag has been reported yet, while an object without a target means a
  // drag over nothing. The difference makes the first move count as a change even when it is over
  // no box.
  const over = useRef<{ target?: DropTarget }>(undefined);
  const targetAt = (by: { x: number; y: number }) =>
    findDropTarget(layout, targets, { x: home.x + by.x, y: home.y + by.y });
  const goBack = () => drag.moveTo({ x: 0, y: 0 });
  // Clearing the ref makes the next drag report its beginning again.
  const end = () => {
    over.current = undefined;
    onDrag();
  };

  const move = (target: DropTarget) =>
    actions.setBaserunningsOperation({ runner, origin: base, destination: target.base, safe: target.safe });
  // What a drag does, for screen readers.
  const calls = targets.flatMap(({ base: to, canBeSafe }) =>
    (canBeSafe ? [true, false] : [false]).map((safe) => ({
      base: to,
      safe,
      name: `${to} ${safe}`,
      label: `${t(baseNames[to]!)}, ${t(safe ? 'safe' : 'out')}`,
    })),
  );

  // The functions above refer to this constant before it is set, which works because they run only
  // on later gestures.
  const drag = useDrag({
    onMove(by) {
      const target = targetAt(by);
      const last = over.current;
      // Moves arrive continuously, so the parent is told only when the target changes. Base and
      // safe are compared one by one because findDropTarget returns a new object each time.
      if (last && last.target?.base === target?.base && last.target?.safe === target?.safe) return;
      over.current = { target };
      onDrag({ origin: base, over: target });
    },
    onDrop(by) {
      const target = targetAt(by);
      end();
      if (!target) return goBack();
      const to = toPoint(layout, basePlaces[target.base]!);
      // Snaps the badge from the box onto the base itself, for an out as well. From first to
      // second the offset is second's point minus first's.
      drag.moveTo({ x: to.x - home.x, y: to.y - home.y });
      move(target);
    },
    onCancel() {
      end();
      goBack();
    },
    onTap: onPress,
  });
  // The scorer has closed the question about the reason, or the play could not be sent.
  const wasMoved = useRef(isMoved);
  useLayoutEffect(() => {
    // Acts only when the flag goes from true to false, so neither mounting nor an ordinary render
    // moves a badge. As a layout effect it runs before the change is painted.
    if (wasMoved.current && !isMoved) drag.moveTo({ x: 0, y: 0 });
    wasMoved.current = isMoved;
  }, [isMoved, drag]);

  return (
    <Animated.View
      aria-label={`${t(baseNames[base]!)}, ${describePlayer(runner)}`}
      {...tapProps(onPress)}
      accessibilityActions={[...activation, ...calls.map(({ name, label }) => ({ name, label }))]}
      onAccessibilityAction={({ nativeEvent: { actionName } }) => {
        if (actionName === 'activate') return onPress();
        const call = calls.find(({ name }) => name === actionName);
        // Goes straight to the store without a drag, so the badge isn't shifted here.
        if (call) move(call);
      }}
      {...drag.handlers}
      style={[draggable, playerBox(layout, basePlaces[base]!), { transform: drag.transform }]}
    >
      <PlayerBadge player={runner} isOurs={isOurs} size={layout.playerSize} />
    </Animated.View>
  );
}

/**
 * Indexed by base number, with home at 0 as in the drop targets.
 */
const baseNames = ['label.homePlate', 'firstBase', 'secondBase', 'thirdBase'] as const;

interface DropTargetsProps {
  layout: FieldLayout;
  next: BaseballSituation;
  origin: number;
  over?: DropTarget;
}

/**
 * Asks findTargets with the same situation and origin as the dragged runner does, so the boxes
 * shown are exactly those that accept a drop. The layer ignores touches, so it can't interrupt the
 * drag.
 */
function DropTargets({ layout, next, origin, over }: DropTargetsProps) {
  return (
    <View pointerEvents="none" style={s.layer}>
      {findTargets(next, origin).flatMap(({ base, canBeSafe }) =>
        (canBeSafe ? [true, false] : [false]).map((safe) => (
          <TargetBox
            key={`${base} ${safe}`}
            layout={layout}
            base={base}
            safe={safe}
            highlight={over?.base === base && over.safe === safe ? 1 : 0}
          />
        )),
      )}
    </View>
  );
}

const s = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.6)' },
});
