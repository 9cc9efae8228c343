import { useEffect, useState } from 'react';
import { Image, useWindowDimensions } from 'react-native';
import { AttachmentImage } from '../../media/viewers/AttachmentImage';
import type { AttachmentPage } from '../../media/viewers/requests';
import { fitInto, type Size } from '../../media/viewers/zoomRules';
import { CAROUSEL_HORIZONTAL_PADDING } from '../activityLayout';
import { VerticalCarousel, type VerticalCarouselProps } from '../carousel/VerticalCarousel';

interface DocumentSwiperProps
  extends Pick<VerticalCarouselProps, 'onCardChanged' | 'onScroll' | 'defaultIndex'> {
  pages: AttachmentPage[];
  /** A single tap, on a page or beside it. */
  onTap: () => void;
  /** A page's picture shows now, or could not be loaded. */
  onPicture: (index: number, isShown: boolean) => void;
}

/** Shown whole but narrower than this, a page could not be read. */
const READABLE_WIDTH = 480;
const COMFORTABLE_WIDTH = 560;

/** The zoom that a page begins with: whole, or wide enough to read, to be moved up and down. */
function startScale(card: Size, page: Size): number {
  const whole = fitInto(card, page).width;
  return whole < READABLE_WIDTH ? Math.min(card.width, COMFORTABLE_WIDTH) / whole : 1;
}

/** The server mostly says it; otherwise the picture has to. */
function usePageSize({ pageSize, pageUrl }: AttachmentPage): Size | null {
  const [size, setSize] = useState<Size | null>(pageSize ?? null);
  useEffect(() => {
    if (pageSize) return;
    let isCurrent = true;
    Image.getSize(
      pageUrl,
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

/** A document's pages, one a card. Those around the current one are fetched ahead. */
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
