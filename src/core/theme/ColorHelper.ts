import { type Colord, colord, extend } from 'colord';
import names from 'colord/plugins/names';

extend([names]);

export interface Color {
  alpha(value: number): Color;
  /** The colour in a form that styles accept. */
  css(): string;
  /** "#" and six hexadecimal digits; transparency is dropped. */
  hex(): string;
}

const parsed = new WeakMap<Color, Colord>();

const toColor = (value: Colord): Color => {
  const color: Color = {
    alpha: (alpha) => toColor(value.alpha(alpha)),
    css: () => value.toRgbString(),
    hex: () => value.alpha(1).toHex(),
  };
  parsed.set(color, value);
  return color;
};

const parse = (color: unknown): Colord | undefined => {
  if (typeof color === 'string') return colord(color);
  return typeof color === 'object' && color !== null ? parsed.get(color as Color) : undefined;
};

/** Reads a colour text (or a colour made earlier); a text that isn't a colour throws. */
export function ColorHelper(color: string | Color): Color {
  const value = parse(color);
  if (!value?.isValid()) throw new Error(`Not a colour: ${String(color)}`);
  return toColor(value);
}

ColorHelper.valid = (color: unknown): boolean => parse(color)?.isValid() ?? false;
