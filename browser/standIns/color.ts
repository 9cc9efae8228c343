import { type Colord, colord, extend } from 'colord';
import names from 'colord/plugins/names';

extend([names]);

/** What the navigators use of the package `color`, built on colord, which the app uses itself. */
class Color {
  private readonly value: Colord;

  constructor(value: Colord) {
    this.value = value;
  }

  alpha(): number;
  alpha(alpha: number): Color;
  alpha(alpha?: number) {
    return alpha === undefined ? this.value.alpha() : new Color(this.value.alpha(alpha));
  }

  /** `ratio` is a part of the current value; colord's own functions take a part of the whole range. */
  fade = (ratio: number) => this.alpha(this.value.alpha() * (1 - ratio));
  darken = (ratio: number) => new Color(this.value.darken((this.value.toHsl().l / 100) * ratio));
  /** Only for opaque colours. */
  mix(other: Color, weight = 0.5) {
    const [from, to] = [this.value.toRgb(), other.value.toRgb()];
    const between = (key: 'r' | 'g' | 'b') => from[key] + (to[key] - from[key]) * weight;
    return new Color(colord({ r: between('r'), g: between('g'), b: between('b') }));
  }

  isDark = () => this.value.isDark();
  isLight = () => this.value.isLight();
  rgb = () => this;
  hex = () => this.value.alpha(1).toHex().toUpperCase();
  string = () => this.value.toRgbString();
  toString = this.string;
}

export default (value: string) => new Color(colord(value));
