import type { SvgProps } from '../svg';

/** `fill` and `stroke` are set only if the caller gave them; otherwise a picture has its own colours. */
export interface PictureProps extends Omit<SvgProps, 'fill' | 'stroke' | 'width' | 'height'> {
  width: number | string;
  height: number | string;
  fill?: string;
  stroke?: string;
}
