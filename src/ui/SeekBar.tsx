import { type ReactNode, useState } from 'react';
import { PanResponder, type StyleProp, View, type ViewStyle } from 'react-native';
import { LocalesHelper } from '../core/languages/LocalesHelper';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { isBrowserShortcut } from './isBrowserShortcut';
import { useLatest } from './useLatest';

interface SeekBarProps {
  value: number;
  maximum: number;
  /** The distance between two levels. Without levels, an arrow key moves by a small part of the whole. */
  step?: number;
  /** Called continuously during a drag. */
  onChange: (value: number) => void;
  onHold?: () => void;
  onLetGo?: () => void;
  /**
   * For bars on a page that scrolls. Called when a drag turns out to scroll the page: the caller drops the
   * values it got since `onHold`. Without this function the bar keeps every drag.
   */
  onCancel?: () => void;
  /** What a screen reader calls it, and how it says the value. */
  accessibilityLabel: string;
  valueText?: string;
  /**
   * Draws the track instead of the line and its knob. `part` is the filled share of the width, from 0 to 1.
   */
  renderTrack?: (part: number, width: number) => ReactNode;
  style?: StyleProp<ViewStyle>;
}

const KEY_STEPS = 20;
const THUMB = 16;
const { ACCENTCOLOR, GREY } = CurrentTheme.Theme;

/** A line with a knob, to be dragged or pressed anywhere. */
export function SeekBar(props: SeekBarProps) {
  const { value, maximum, accessibilityLabel, valueText } = props;
  const [width, setWidth] = useState(0);
  const part = maximum > 0 ? Math.min(1, Math.max(0, value / maximum)) : 0;

  const choose = (wanted: number) => props.onChange(Math.min(maximum, Math.max(0, wanted)));
  const chooseAt = (place: number) => {
    if (width > 0) choose(((LocalesHelper.isRTL() ? width - place : place) / width) * maximum);
  };
  const latest = useLatest({ chooseAt, props });
  const [{ panHandlers }] = useState(() => {
    let start = 0;
    const letGo = () => latest.current.props.onLetGo?.();
    const canScroll = () => latest.current.props.onCancel !== undefined;
    return PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      // A list around the bar asks to take over the drag. It may only do so on a page that scrolls, and for a
      // vertical drag.
      onPanResponderTerminationRequest: (_, { dx, dy }) => canScroll() && Math.abs(dy) > Math.abs(dx),
      onShouldBlockNativeResponder: () => !canScroll(),
      onPanResponderGrant: ({ nativeEvent }) => {
        start = nativeEvent.locationX;
        latest.current.props.onHold?.();
        latest.current.chooseAt(start);
      },
      onPanResponderMove: (_, { dx }) => latest.current.chooseAt(start + dx),
      onPanResponderRelease: letGo,
      onPanResponderTerminate: () => (canScroll() ? latest.current.props.onCancel?.() : letGo()),
    });
  });

  const { step = maximum / KEY_STEPS } = props;
  const stepBy = (steps: number) => choose(value + steps * step);
  const handleKey = (event: KeyboardEvent) => {
    if (isBrowserShortcut(event)) return;
    const { key } = event;
    const forward = LocalesHelper.isRTL() ? 'ArrowLeft' : 'ArrowRight';
    // Home, End and the Page keys work only with levels: in a video, one wrong key would lose the viewer's
    // position.
    const isLevelKey = props.step !== undefined && /^(?:Home|End|Page)/.test(key);
    if (!isLevelKey && !key.startsWith('Arrow')) return;
    event.preventDefault();
    if (key === 'Home') choose(0);
    else if (key === 'End') choose(maximum);
    else stepBy([forward, 'ArrowUp', 'PageUp'].includes(key) ? 1 : -1);
  };
  return (
    <View
      {...panHandlers}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      accessible
      // In browsers, this becomes the role `slider`, which iOS doesn't know.
      accessibilityRole="adjustable"
      aria-label={accessibilityLabel}
      aria-valuemin={0}
      aria-valuemax={Math.round(maximum)}
      aria-valuenow={Math.round(value)}
      aria-valuetext={valueText}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => stepBy(nativeEvent.actionName === 'increment' ? 1 : -1)}
      style={[styles.area, props.onCancel && styles.onPage, props.style]}
      {...({ tabIndex: 0, onKeyDown: handleKey } as object)}
    >
      {props.renderTrack ? (
        <View style={styles.track}>{props.renderTrack(part, width)}</View>
      ) : (
        <>
          <View style={styles.line}>
            <View style={[styles.done, { width: `${part * 100}%` }]} />
          </View>
          <View style={[styles.thumb, { start: part * Math.max(0, width - THUMB) }]} />
        </>
      )}
    </View>
  );
}

// `locationX` is relative to the touched view, so only the whole area may receive touches, none of its parts.
const untouched = { pointerEvents: 'none' } as const;

const styles = AppStyleSheet.create({
  area: { height: 40, justifyContent: 'center', ...({ touchAction: 'none', userSelect: 'none' } as object) },
  onPage: { touchAction: 'pan-y' } as object,
  track: untouched,
  line: { ...untouched, height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: GREY },
  done: { height: 4, backgroundColor: ACCENTCOLOR },
  thumb: {
    ...untouched,
    position: 'absolute',
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    backgroundColor: ACCENTCOLOR,
  },
});
