import { PixelRatio } from 'react-native';
import { AppHelper } from '../core/AppHelper';

/**
 * How much larger than usual the user's texts are. Whatever holds text and has a fixed size is multiplied by
 * it.
 */
export const textScale = () => (AppHelper.allowFontScaling ? Math.max(1, PixelRatio.getFontScale()) : 1);

/** Whether texts are so large that two that are usually side by side need a line each. */
export const hasLargeTexts = () => textScale() > 1.3;

/** How many lines to allow a text that usually fits into `count`, where its place can grow. */
export const linesFor = (count: number) => (hasLargeTexts() ? count * 3 : count);
