import type { ReactNode } from 'react';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { BottomBar } from '../../ui/BottomBar';
import { useBottomPadding } from '../../ui/bottomPadding';

/** The bar under the messages. Notices never cover a `BottomBar`: offline, people can continue writing. */
export const ChatFoot = ({ children }: { children: ReactNode }) => (
  <BottomBar isBare style={[styles.bar, { paddingBottom: useBottomPadding() }]}>
    {children}
  </BottomBar>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: { backgroundColor: Theme.WHITE, borderTopWidth: 1, borderTopColor: Theme.PALEGREY },
});
