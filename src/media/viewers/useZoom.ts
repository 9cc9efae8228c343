import { useEffect, useEffectEvent, useState } from 'react';
import {
  useExclusiveGestures,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler';
import {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDecay,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { isOnPicture, keepWithin, type Place, type Size, slackOf, zoomAt } from './zoomRules';

interface ZoomOptions {
  box: Size;
  /** The picture's size at scale 1. */
  content: Size;
  start: number;
  min: number;
  max: number;
  onTap?: () => void;
  /** Called after a tap beside the picture. */
  onOuterTap?: () => void;
}

const MOVE = { duration: 220, easing: Easing.out(Easing.cubic) };
const DOUBLE_TAP_ZOOM = 2.5;
const DOUBLE_TAP_DELAY = 300;
/** A touch that moves further than this, in points, is a drag and not a tap. */
const TAP_SLOP = 10;
const DRAG_START = 4;
/** A distance that no finger reaches: turns off dragging in one direction. */
const NEVER = 100_000;
const NO_ROOM = { left: false, right: false, up: false, down: false };

/**
 * Moves and zooms a picture by touch. When an edge of the picture is already visible, a drag towards it is
 * left to the pager or list around the picture.
 */
export function useZoom({ box, content, start, min, max, onTap, onOuterTap }: ZoomOptions) {
  const scale = useSharedValue(start);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const origin = useSharedValue<Place>({ scale: start, x: 0, y: 0 });
  const [room, setRoom] = useState(NO_ROOM);

  const placeNow = (): Place => {
    'worklet';
    return { scale: scale.get(), x: x.get(), y: y.get() };
  };
  const updateRoom = (place: Place) => {
    const slack = slackOf(box, content, place.scale);
    setRoom({
      right: place.x < slack.x - 1,
      left: place.x > 1 - slack.x,
      down: place.y < slack.y - 1,
      up: place.y > 1 - slack.y,
    });
  };
  const moveTo = (wanted: Place, isAnimated = true) => {
    'worklet';
    const place = keepWithin(box, content, wanted);
    scale.set(isAnimated ? withTiming(place.scale, MOVE) : place.scale);
    x.set(isAnimated ? withTiming(place.x, MOVE) : place.x);
    y.set(isAnimated ? withTiming(place.y, MOVE) : place.y);
    scheduleOnRN(updateRoom, place);
  };
  const pointOf = (event: { x: number; y: number }) => {
    'worklet';
    return { x: event.x - box.width / 2, y: event.y - box.height / 2 };
  };

  /** A picture higher than its box starts at its top: `moveTo` limits this large `y` to the top edge. */
  const reset = () => moveTo({ scale: start, x: 0, y: content.height * start }, false);
  const resetAfterChange = useEffectEvent(reset);
  // biome-ignore lint/correctness/useExhaustiveDependencies: starts again for another picture or size
  useEffect(() => resetAfterChange(), [box.width, box.height, content.width, content.height, start]);

  const zoomBy = (factor: number, point = { x: 0, y: 0 }, isAnimated = true) => {
    const place = placeNow();
    moveTo(zoomAt(place, Math.min(Math.max(place.scale * factor, min), max), point), isAnimated);
  };
  /** Returns false if the picture can't move any further that way. */
  const moveBy = (dx: number, dy: number, isAnimated = true): boolean => {
    const place = placeNow();
    const next = keepWithin(box, content, { ...place, x: place.x + dx, y: place.y + dy });
    if (next.x === place.x && next.y === place.y) return false;
    moveTo(next, isAnimated);
    return true;
  };

  const pinch = usePinchGesture({
    onActivate: () => {
      'worklet';
      origin.set(placeNow());
    },
    onUpdate: (event) => {
      'worklet';
      const from = origin.get();
      const next = Math.min(Math.max(from.scale * event.scale, min), max);
      const place = keepWithin(
        box,
        content,
        zoomAt(from, next, pointOf({ x: event.focalX, y: event.focalY })),
      );
      scale.set(place.scale);
      x.set(place.x);
      y.set(place.y);
    },
    onDeactivate: () => {
      'worklet';
      scheduleOnRN(updateRoom, placeNow());
    },
  });

  const drag = usePanGesture({
    maxPointers: 1,
    activeOffsetX: [room.left ? -DRAG_START : -NEVER, room.right ? DRAG_START : NEVER],
    activeOffsetY: [room.up ? -DRAG_START : -NEVER, room.down ? DRAG_START : NEVER],
    onBegin: () => {
      'worklet';
      cancelAnimation(x);
      cancelAnimation(y);
      origin.set(placeNow());
    },
    onUpdate: (event) => {
      'worklet';
      const from = origin.get();
      const place = keepWithin(box, content, {
        scale: from.scale,
        x: from.x + event.translationX,
        y: from.y + event.translationY,
      });
      x.set(place.x);
      y.set(place.y);
    },
    onDeactivate: (event) => {
      'worklet';
      const slack = slackOf(box, content, scale.get());
      const note = () => {
        'worklet';
        scheduleOnRN(updateRoom, placeNow());
      };
      x.set(withDecay({ velocity: event.velocityX, clamp: [-slack.x, slack.x] }, note));
      y.set(withDecay({ velocity: event.velocityY, clamp: [-slack.y, slack.y] }, note));
    },
  });

  const doubleTap = useTapGesture({
    numberOfTaps: 2,
    maxDelay: DOUBLE_TAP_DELAY,
    maxDistance: TAP_SLOP,
    onActivate: (event) => {
      'worklet';
      const place = placeNow();
      if (place.scale > start * 1.05) moveTo({ scale: start, x: 0, y: place.y });
      else moveTo(zoomAt(place, Math.min(start * DOUBLE_TAP_ZOOM, max), pointOf(event)));
    },
  });
  const report = (isInside: boolean) => (isInside ? onTap?.() : onOuterTap?.());
  const tap = useTapGesture({
    maxDistance: TAP_SLOP,
    onActivate: (event) => {
      'worklet';
      scheduleOnRN(report, isOnPicture(content, placeNow(), pointOf(event)));
    },
  });

  const style = useAnimatedStyle(
    () => ({ transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }] }),
    [x, y, scale],
  );
  const taps = useExclusiveGestures(doubleTap, tap);
  return { gesture: useSimultaneousGestures(pinch, drag, taps), style, room, zoomBy, moveBy, reset };
}
