import type { SvgProps } from '../svg';

/** `fill` and `stroke` only when the caller gave them; a picture has colours of its own otherwise. */
export interface PictureProps extends Omit<SvgProps, 'fill' | 'stroke' | 'width' | 'height'> {
  width: number | string;
  height: number | string;
  fill?: string;
  stroke?: string;
}
