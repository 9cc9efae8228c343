import { PixelRatio } from 'react-native';
import { AppHelper } from '../core/AppHelper';

/** How much larger than usual people have set their texts: what holds them and cannot grow by itself, grows by it. */
export const textScale = () => (AppHelper.allowFontScaling ? Math.max(1, PixelRatio.getFontScale()) : 1);

/** From here on, texts that usually stand side by side need a line each. */
export const hasLargeTexts = () => textScale() > 1.3;

/** Lines for a text that usually has room in `count` of them, where the place grows with it. */
export const linesFor = (count: number) => (hasLargeTexts() ? count * 3 : count);
