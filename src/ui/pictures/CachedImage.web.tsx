import {
  type ComponentRef,
  type CSSProperties,
  type Ref,
  type SyntheticEvent,
  useEffect,
  useId,
  useRef,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import type { CachedImageProps, PictureSource } from './CachedImage';

export type { PictureSource };

const fits: Record<string, CSSProperties['objectFit']> = {
  cover: 'cover',
  contain: 'contain',
  stretch: 'fill',
  center: 'scale-down',
};

const SIZES = ['width', 'height', 'flex', 'aspectRatio', 'position'] as const;

/**
 * Unpacked, a picture takes four bytes a pixel, however small its file is. The photos of some phones have 108 million
 * pixels.
 */
const MAX_PIXELS = 110_000_000;

type Picture = { uri?: string; width?: number; height?: number };

/** Browsers cache pictures by themselves, so a plain <img> does what the image cache does on phones. */
export function CachedImage(props: CachedImageProps) {
  const { source, style, transition, blurRadius, contentPosition, accessibilityLabel = '' } = props;
  const {
    uri = '',
    width,
    height,
  } = (typeof source === 'string' ? { uri: source } : (source ?? {})) as Picture;
  const { resizeMode, tintColor, ...box } = StyleSheet.flatten(style) ?? {};
  const tint = props.tintColor ?? (tintColor as string | undefined);
  const tintId = useId();
  const [shown, setShown] = useState('');
  const start = useRef(props.onLoadStart);

  useEffect(() => {
    if (uri) start.current?.();
  }, [uri]);

  const load = ({ currentTarget: { naturalWidth, naturalHeight } }: SyntheticEvent<HTMLImageElement>) => {
    if (naturalWidth * naturalHeight > MAX_PIXELS) {
      fail();
      return;
    }
    setShown(uri);
    const loaded = { url: uri, width: naturalWidth, height: naturalHeight, mediaType: null };
    props.onLoad?.({ cacheType: 'none', source: loaded });
    props.onLoadEnd?.();
  };
  const fail = () => {
    props.onError?.({ error: `Failed to load ${uri}` });
    props.onLoadEnd?.();
  };

  const isSized = SIZES.some((key) => box[key] !== undefined);
  const filters = [tint && `url(#${tintId})`, blurRadius && `blur(${blurRadius}px)`].filter(Boolean);
  const fade = {
    // Browsers unpack only visible pictures: hide each one until `load` has checked its size.
    opacity: shown === uri ? 1 : 0,
    transition: typeof transition === 'number' ? `opacity ${transition}ms` : undefined,
  };
  return (
    <View
      // `Animated` moves the picture through this ref.
      ref={(props as { ref?: Ref<ComponentRef<typeof View>> }).ref}
      testID={props.testID}
      aria-hidden={props['aria-hidden']}
      style={[styles.box, !isSized && { width, height }, box]}
    >
      {tint ? (
        <svg width="0" height="0" aria-hidden>
          <filter id={tintId}>
            <feFlood floodColor={String(tint)} />
            <feComposite in2="SourceAlpha" operator="in" />
          </filter>
        </svg>
      ) : null}
      {uri ? (
        <img
          key={uri}
          src={uri}
          alt={accessibilityLabel}
          loading="lazy"
          draggable={false}
          onLoad={load}
          onError={fail}
          style={{
            ...fill,
            objectFit: fits[props.resizeMode ?? resizeMode ?? 'cover'],
            objectPosition: contentPosition as string | undefined,
            filter: filters.join(' ') || undefined,
            ...fade,
          }}
        />
      ) : null}
    </View>
  );
}

const fill: CSSProperties = { position: 'absolute', inset: 0, width: '100%', height: '100%' };
const styles = StyleSheet.create({ box: { overflow: 'hidden' } });
