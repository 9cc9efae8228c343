import { useEffect, useState } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';
import { logFailure } from '../../models/logFailure';
import { createThumbnail } from '../../platform/videoThumbnail';
import { CachedImage, type PictureSource } from '../../ui/pictures/CachedImage';

interface VideoThumbnailImageProps {
  url: string;
  resizeMode: string;
  style: StyleProp<ImageStyle>;
}

/**
 * The first picture of a video on the phone. Given the video itself, Android's `CachedImage` would first read
 * all of it into memory, and several videos need more than an app may use.
 */
export function VideoThumbnailImage({ url, resizeMode, style }: VideoThumbnailImageProps) {
  const [picture, setPicture] = useState<PictureSource>(null);
  useEffect(() => {
    let isOver = false;
    createThumbnail(url).then(
      (found) => !isOver && setPicture(found),
      (failure) => logFailure('Video player', failure),
    );
    return () => {
      isOver = true;
    };
  }, [url]);
  return <CachedImage source={picture} resizeMode={resizeMode} style={style} />;
}
