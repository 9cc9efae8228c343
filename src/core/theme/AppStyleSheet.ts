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

/** An entry as callers get it back: a plain style, in which a platform's own properties may be missing. */
type Created<Entry> = Omit<Entry, 'ios' | 'android'> &
  PlatformPart<Entry, 'ios'> &
  PlatformPart<Entry, 'android'>;

export const AppStyleSheet = {
  /** Plain style objects, each with the running platform's `ios` or `android` part laid over it. */
  create<Styles extends Entries<Styles> | Entries<any>>(
    styles: Styles & Entries<any>,
  ): { [Key in keyof Styles]: Created<Styles[Key]> } {
    const created: Record<string, AnyStyle> = {};
    const isiOS = PlatformHelper.isiOS();
    for (const [name, entry] of Object.entries<StyleEntry>(styles)) {
      const { ios, android, ...own } = entry;
      const style = { ...own, ...(isiOS ? ios : android) };
      created[name] = deviceInfo.isBrowser && !isiOS ? { ...style, ...browserShadow(style) } : style;
    }
    return StyleSheet.create(created) as any;
  },

  hairlineWidth: StyleSheet.hairlineWidth,

  /** The window's width less `margin`. */
  calcWidth: (margin: number) => windowSize.width - margin,
};
