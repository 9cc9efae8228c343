import type { ReactNode } from 'react';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FootBar } from '../../ui/FootBar';
import { useFootInset } from '../../ui/useFootInset';

/** The bar under the messages. Notices never cover a `FootBar`: offline, people can write on. */
export const ChatFoot = ({ children }: { children: ReactNode }) => (
  <FootBar isBare style={[styles.bar, { paddingBottom: useFootInset() }]}>
    {children}
  </FootBar>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: { backgroundColor: Theme.WHITE, borderTopWidth: 1, borderTopColor: Theme.PALEGREY },
});
