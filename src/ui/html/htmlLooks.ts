import type { TextStyle } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontFamily } from '../../core/theme/fonts';
import { deviceInfo } from '../../platform/device';

const words = (text: string) => new Set(text.split(' '));

/** Tags whose content is on lines of its own. */
export const lineTags = words(
  'address article aside caption center dd details div dl dt figcaption figure footer h1 h2 h3 h4 h5 h6 header ' +
    'li main nav p pre section summary tbody td tfoot th thead tr',
);

/** Tags with some space before and after them. */
export const paragraphTags = words('p h1 h2 h3 h4 h5 h6 ul ol dl blockquote pre table figure');

type Look = (size: number) => TextStyle;

const bold = () => ({ fontFamily: FontFamily.BOLD });
const italic: Look = () => ({ fontStyle: 'italic' });
const underlined: Look = () => ({ textDecorationLine: 'underline' });
const struck: Look = () => ({ textDecorationLine: 'line-through' });
const typed: Look = () => ({
  fontFamily: PlatformHelper.isiOS() && !deviceInfo.isBrowser ? 'Menlo' : 'monospace',
});
const sized =
  (factor: number): Look =>
  (size) => ({ fontSize: size * factor });
const heading =
  (factor: number): Look =>
  (size) => ({ ...bold(), fontSize: size * factor });

const looks: Record<string, Look | undefined> = {
  b: bold,
  strong: bold,
  th: bold,
  dt: bold,
  caption: bold,
  summary: bold,
  i: italic,
  em: italic,
  cite: italic,
  dfn: italic,
  var: italic,
  u: underlined,
  ins: underlined,
  s: struck,
  strike: struck,
  del: struck,
  code: typed,
  kbd: typed,
  samp: typed,
  tt: typed,
  pre: typed,
  small: sized(0.85),
  big: sized(1.2),
  h1: heading(1.5),
  h2: heading(1.35),
  h3: heading(1.2),
  h4: heading(1.1),
  h5: heading(1),
  h6: heading(0.9),
  mark: () => ({ backgroundColor: ColorHelper(CurrentTheme.Theme.WARNING).alpha(0.3).css() }),
};

/** The app's own style of a tag in text of this size. */
export const lookOf = (tag: string, size: number): TextStyle | undefined => looks[tag]?.(size);

export const linkLook = (): TextStyle => ({
  color: CurrentTheme.Theme.LINK_BLUE,
  textDecorationLine: 'underline',
});
