import { PixelRatio } from 'react-native';
import { AppHelper } from '../core/AppHelper';

/** How much larger than usual people have set their texts: what holds them and cannot grow by itself, grows by it. */
export const textScale = () => (AppHelper.allowFontScaling ? Math.max(1, PixelRatio.getFontScale()) : 1);
