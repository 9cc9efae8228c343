import { type ImageStyle, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { deviceInfo } from '../../platform/device';
import { PlatformHelper } from '../device/PlatformHelper';
import { windowSize } from '../device/windowSize';
import { browserShadow } from './browserShadow';

type AnyStyle = ViewStyle | TextStyle | ImageStyle;
type StyleEntry = AnyStyle & { ios?: AnyStyle; android?: AnyStyle };
type Entries<Styles> = { [Key in keyof Styles]: StyleEntry };

type PlatformPart<Entry, Name extends string> = Entry extends { [Key in Name]: infer Part }
  ? Partial<Part>
  : unknown;

/** A style as callers get it back, in which the properties of another platform may be missing. */
type Created<Entry> = Omit<Entry, 'ios' | 'android'> &
  PlatformPart<Entry, 'ios'> &
  PlatformPart<Entry, 'android'>;

/** What `flex: 0` means on phones. In browsers, such a box would shrink to nothing. */
const ownSize = { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' } as const;

export const AppStyleSheet = {
  /** Creates styles in which the running platform's `ios` or `android` part overrides the common one. */
  create<Styles extends Entries<Styles> | Entries<any>>(
    styles: Styles & Entries<any>,
  ): { [Key in keyof Styles]: Created<Styles[Key]> } {
    const created: Record<string, AnyStyle> = {};
    const isiOS = PlatformHelper.isiOS();
    for (const [name, entry] of Object.entries<StyleEntry>(styles)) {
      const { ios, android, ...own } = entry;
      const given = { ...own, ...(isiOS ? ios : android) };
      const style =
        deviceInfo.isBrowser && given.flex === 0 ? { ...ownSize, ...given, flex: undefined } : given;
      created[name] = deviceInfo.isBrowser && !isiOS ? { ...style, ...browserShadow(style) } : style;
    }
    return StyleSheet.create(created) as any;
  },

  hairlineWidth: StyleSheet.hairlineWidth,

  /** The window's width less `margin`. */
  calcWidth: (margin: number) => windowSize.width - margin,
};
