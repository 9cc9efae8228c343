import { type ComponentRef, useRef, useState } from 'react';
import { type LayoutChangeEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { isBrowserShortcut } from '../../ui/isBrowserShortcut';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { useBrowserEvent } from '../../ui/useBrowserEvent';
import { useLater } from '../../ui/useLater';
import { useTouchAction } from '../../ui/useTouchAction';
import { useZoom } from './useZoom';
import { fitInto, type Size } from './zoomRules';

export interface PhotoViewProps {
  uri: string;
  /** Initial zoom. */
  scale?: number;
  minimumZoomScale?: number;
  maximumZoomScale?: number;
  /** Makes the picture as wide as the view. If it is higher than the view, it moves up and down. */
  isFullWidth?: boolean;
  /** The picture's size, if it is known before the picture has loaded. */
  size?: Size;
  /** The mouse wheel zooms. Otherwise it moves the picture, and zooms only with Ctrl pressed. */
  wheelZooms?: boolean;
  /** The picture is in a list that scrolls up and down. Drags that can't move it scroll the list. */
  isInScroller?: boolean;
  onTap?: () => void;
  /** Called after a tap beside the picture. */
  onOuterTap?: () => void;
  onLoadEnd?: () => void;
  /** Called with the picture's size, once it has loaded. */
  onSize?: (size: Size) => void;
  onError?: () => void;
  onLayout?: (event: LayoutChangeEvent) => void;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
}

const NOTHING: Size = { width: 0, height: 0 };
const KEY_ZOOM = 1.5;
const KEY_STEP = 80;
const FADE = 300;
const ANDROID_10 = 29;

const steps: Record<string, [number, number]> = {
  ArrowLeft: [KEY_STEP, 0],
  ArrowRight: [-KEY_STEP, 0],
  ArrowUp: [0, KEY_STEP],
  ArrowDown: [0, -KEY_STEP],
};

/**
 * The CSS `touch-action` of a picture in a list: where the picture can't move further, the browser scrolls
 * the list. Browsers have to know this before the finger moves.
 */
function scrolledBy({ up, down }: { up: boolean; down: boolean }) {
  if (up && down) return 'none';
  if (!up && !down) return 'pan-y';
  return up ? 'pan-up' : 'pan-down';
}

/** A picture to zoom and move by pinch, drag and double tap, in browsers also by wheel and keys. */
export function PhotoView(props: PhotoViewProps) {
  const { uri, scale = 1, minimumZoomScale = 1, maximumZoomScale = 10, isFullWidth = false } = props;
  const [box, setBox] = useState(NOTHING);
  const [ownSize, setOwnSize] = useState(props.size ?? NOTHING);
  const [uriOnPaper, setUriOnPaper] = useState('');
  const later = useLater();
  // Android ends an app that draws a picture of more than 100 MB, so larger ones must be scaled down there. From
  // Android 10 on, "stretch" scales only those. "contain" scales every picture to its view.
  const isAndroidApp = PlatformHelper.isAndroidApp();
  const isStretched = isAndroidApp && !isFullWidth && Number(PlatformHelper.version) >= ANDROID_10;
  const content = ownSize.width > 0 && box.width > 0 ? fitInto(box, ownSize, isFullWidth) : box;
  const zoom = useZoom({
    box,
    content,
    start: Math.max(scale, minimumZoomScale),
    min: minimumZoomScale,
    max: maximumZoomScale,
    onTap: props.onTap,
    onOuterTap: props.onOuterTap,
  });

  const area = useRef<ComponentRef<typeof View>>(null);
  useTouchAction(area, props.isInScroller ? scrolledBy(zoom.room) : 'none');
  useBrowserEvent(area, 'dragstart', (event) => event.preventDefault());
  useBrowserEvent(area, 'wheel', (event) => {
    // Browsers report a pinch on a trackpad as a wheel event with Ctrl pressed.
    if (event.ctrlKey || event.metaKey || props.wheelZooms) {
      const { left, top } = (event.currentTarget as HTMLElement).getBoundingClientRect();
      const point = { x: event.clientX - left - box.width / 2, y: event.clientY - top - box.height / 2 };
      zoom.zoomBy(Math.exp(-event.deltaY / (event.ctrlKey ? 100 : 400)), point, false);
      event.preventDefault();
    } else if (zoom.moveBy(-event.deltaX, -event.deltaY, false)) event.preventDefault();
  });

  const handleKey = (event: KeyboardEvent) => {
    if (isBrowserShortcut(event)) return;
    const step = steps[event.key];
    if (event.key === '+' || event.key === '=') zoom.zoomBy(KEY_ZOOM);
    else if (event.key === '-') zoom.zoomBy(1 / KEY_ZOOM);
    else if (event.key === '0') zoom.reset();
    else if (!step || !zoom.moveBy(...step)) return;
    event.preventDefault();
  };

  return (
    // Without a `touchAction`: when that changes, the detector needs functions that older browsers lack.
    <GestureDetector gesture={zoom.gesture}>
      <View
        ref={area}
        style={[styles.box, props.style]}
        onLayout={(event) => {
          setBox(event.nativeEvent.layout);
          props.onLayout?.(event);
        }}
        {...({ tabIndex: 0, onKeyDown: handleKey } as object)}
      >
        <Animated.View
          style={[
            {
              position: 'absolute',
              width: content.width,
              height: content.height,
              left: (box.width - content.width) / 2,
              top: (box.height - content.height) / 2,
            },
            zoom.style,
          ]}
        >
          {uriOnPaper === uri && <View style={styles.paper} />}
          <CachedImage
            source={{ uri }}
            resizeMode={isStretched ? 'stretch' : 'contain'}
            // Until its proportions are known, a stretched picture would be distorted.
            style={[StyleSheet.absoluteFill, isStretched && ownSize === NOTHING && styles.unseen]}
            transition={FADE}
            // Keep the full resolution where that is safe: a picture scaled down to the screen is blurred when zoomed.
            allowDownscaling={isFullWidth || isAndroidApp}
            onLoad={({ source: { width, height } }) => {
              setOwnSize({ width, height });
              props.onSize?.({ width, height });
              // Many drawings are black lines without a background. White behind a photo that fades in would flash.
              later(() => setUriOnPaper(uri), FADE);
            }}
            onLoadEnd={props.onLoadEnd}
            onError={props.onError}
            accessibilityLabel={props.accessibilityLabel ?? CurrentLanguage.Language.chat.photo}
          />
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  box: { flex: 1, alignSelf: 'stretch', overflow: 'hidden' },
  unseen: { opacity: 0 },
  // A little smaller than the picture: otherwise, a photo would get a white edge.
  paper: { ...StyleSheet.absoluteFill, margin: 1, backgroundColor: 'white' },
});
