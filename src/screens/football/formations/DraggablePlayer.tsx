/*
 * Shows a player's marker on the pitch and lets a finger drag it. The drag writes straight to an
 * animated position, and the parent hears of the new place only at the end, through onMoved. A
 * touch that ends without movement counts as a tap and calls onPress.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { Animated, PanResponder, type PanResponderGestureState, StyleSheet } from 'react-native';
import type { Formation } from '@/api/records';
import { draggable, tapProps } from '@/components/layout/draggable';
import { useScrollLock } from '@/components/layout/Form';
import type { Place } from '@/store/football/formations';
import { type FormationLayout, movedBy, toPoints } from './formationLayout';
import { describePlayer, PlayerMarker } from './PlayerMarker';

interface DraggablePlayerProps {
  player: Formation;
  layout: FormationLayout;
  /** Called once, when the finger lifts or the touch is taken away. Nothing renders during the drag. */
  onMoved: (place: Place) => void;
  onPress: () => void;
}

export function DraggablePlayer(props: DraggablePlayerProps) {
  const { player, layout, onPress } = props;
  const lockScrolling = useScrollLock();
  const { x, y } = toPoints(layout, player);
  const [position] = useState(() => new Animated.ValueXY({ x, y }));
  // Follows the props after a move is stored or the window changes size, before the next paint.
  useLayoutEffect(() => position.setValue({ x, y }), [position, x, y]);

  // The responder is created once, so it would keep the props of the first render. Its handlers
  // read the current ones here.
  const latest = useRef(props);
  useLayoutEffect(() => {
    latest.current = props;
  });
  const [{ panHandlers }] = useState(() => {
    // The drag's dx and dy count from the start of the touch, so they are added to the stored
    // place, which stays the same until onMoved.
    const placeAfter = (drag: PanResponderGestureState) => movedBy(latest.current.layout, latest.current.player, drag);
    /** Returns whether the player has moved. */
    const endDrag = (drag: PanResponderGestureState) => {
      lockScrolling(false);
      const hasMoved = drag.dx !== 0 || drag.dy !== 0;
      if (hasMoved) latest.current.onMoved(placeAfter(drag));
      return hasMoved;
    };
    return PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onPanResponderGrant: () => lockScrolling(true),
      onPanResponderMove: (_, drag) => position.setValue(toPoints(latest.current.layout, placeAfter(drag))),
      onPanResponderRelease(event, drag) {
        event.preventDefault(); // a browser's click after the touch would land on the sheet that a tap opens
        if (!endDrag(drag)) latest.current.onPress();
      },
      // A touch that is taken away keeps the place reached and frees the scrolling, but is never a
      // tap.
      onPanResponderTerminate: (_, drag) => void endDrag(drag),
    });
  });

  return (
    <Animated.View
      aria-label={describePlayer(player)}
      {...tapProps(onPress)}
      {...panHandlers}
      style={[draggable, s.player, { transform: position.getTranslateTransform() }]}
    >
      <PlayerMarker player={player} layout={layout} />
    </Animated.View>
  );
}

const s = StyleSheet.create({ player: { position: 'absolute', left: 0, top: 0 } });
