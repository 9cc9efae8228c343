import { useWindowDimensions } from 'react-native';
import { PhotoView, type PhotoViewProps } from './PhotoView';

interface AttachmentLargeImageProps extends Pick<PhotoViewProps, 'isInScroller' | 'onTap' | 'onOuterTap'> {
  source: string;
  imageHeight: number;
  onLoadEnd: () => void;
  onError?: () => void;
}

/** Left and right padding, together, of the carousels that show this picture. */
export const LARGE_IMAGE_MARGIN = 20;

/** A very high picture, as wide as the screen and moved up and down. */
export function AttachmentLargeImage({ source, imageHeight, ...rest }: AttachmentLargeImageProps) {
  const width = useWindowDimensions().width - LARGE_IMAGE_MARGIN;
  return (
    <PhotoView
      uri={source}
      isFullWidth
      size={{ width, height: imageHeight }}
      maximumZoomScale={4}
      style={{ width, alignSelf: 'center' }}
      {...rest}
    />
  );
}
