import { useEffect, useState } from 'react';
import { Image, useWindowDimensions } from 'react-native';
import { AttachmentImage } from '../../media/viewers/AttachmentImage';
import type { AttachmentPage } from '../../media/viewers/requests';
import { fitInto, type Size } from '../../media/viewers/zoomRules';
import { mediaAddress } from '../../platform/mediaAddress';
import { CAROUSEL_HORIZONTAL_PADDING } from '../activityLayout';
import { VerticalCarousel, type VerticalCarouselProps } from '../carousel/VerticalCarousel';

interface DocumentSwiperProps
  extends Pick<VerticalCarouselProps, 'onCardChanged' | 'onScroll' | 'defaultIndex'> {
  pages: AttachmentPage[];
  /** Called for a single tap on a page or beside it. */
  onTap: () => void;
  /** Called when a page's picture shows or could not be loaded. */
  onPicture: (index: number, isShown: boolean) => void;
}

/** If a whole page would be narrower than this on the screen, its text would be too small to read. */
const READABLE_WIDTH = 480;
const COMFORTABLE_WIDTH = 560;

/**
 * The zoom that a page starts with: the whole page, or wide enough to read, and then the reader scrolls
 * within it.
 */
function startScale(card: Size, page: Size): number {
  const whole = fitInto(card, page).width;
  return whole < READABLE_WIDTH ? Math.min(card.width, COMFORTABLE_WIDTH) / whole : 1;
}

/** The page's size as the server sends it, otherwise measured from the picture. */
function usePageSize({ pageSize, pageUrl }: AttachmentPage): Size | null {
  const [size, setSize] = useState<Size | null>(pageSize ?? null);
  useEffect(() => {
    if (pageSize) return;
    let isCurrent = true;
    Image.getSize(
      mediaAddress(pageUrl),
      (width, height) => isCurrent && setSize({ width, height }),
      () => undefined,
    );
    return () => {
      isCurrent = false;
    };
  }, [pageSize, pageUrl]);
  return size;
}

interface DocumentImageProps {
  page: AttachmentPage;
  onTap: () => void;
  onSettled: (isShown: boolean) => void;
}

function DocumentImage({ page, onTap, onSettled }: DocumentImageProps) {
  const width = useWindowDimensions().width - 2 * CAROUSEL_HORIZONTAL_PADDING;
  const [height, setHeight] = useState(0);
  const size = usePageSize(page);
  const scale = size && height > 1 ? startScale({ width, height }, size) : 1;
  return (
    <AttachmentImage
      isDoc
      isInScroller
      isPortrait={scale > 1}
      scale={scale}
      attachment={page}
      triggerOnImageTap
      onImageTap={onTap}
      triggerOnOuterTap
      onOuterTap={onTap}
      onSettled={onSettled}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
    />
  );
}

/** The pages of a document, each on a card. Pages near the current one are loaded in advance. */
export const DocumentSwiper = ({ pages, onTap, onPicture, ...carousel }: DocumentSwiperProps) => (
  <VerticalCarousel {...carousel}>
    {pages.map((page, index) => (
      <DocumentImage
        key={index}
        page={page}
        onTap={onTap}
        onSettled={(isShown) => onPicture(index, isShown)}
      />
    ))}
  </VerticalCarousel>
);
