import { memo } from 'react';
import { SVGView, type SVGViewProps } from './SVGView';

/** `SVGView` under its older name. Pictures are never loaded from an address: `isSVGUri` draws nothing. */
export const AppSVG = memo(function AppSVG({
  isSVGUri = false,
  ...props
}: SVGViewProps & { isSVGUri?: boolean }) {
  return isSVGUri ? null : <SVGView {...props} />;
});
