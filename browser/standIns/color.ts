import { type Colord, colord, extend } from 'colord';
import names from 'colord/plugins/names';

extend([names]);

/** What the navigators ask of the package `color`, on top of the one that the app uses itself. */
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

  /** By a part of what it has, as opposed to colord's own measure of the whole. */
  fade = (ratio: number) => this.alpha(this.value.alpha() * (1 - ratio));
  darken = (ratio: number) => new Color(this.value.darken((this.value.toHsl().l / 100) * ratio));
  /** Of colours that nothing shines through. */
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
