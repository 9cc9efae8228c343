import type { ComponentRef, Ref } from 'react';
import { ScrollView as NativeScrollView, type ScrollViewProps } from 'react-native';
import { scrollsToTop } from './scrollsToTop';

/** React Native's scroll view, for pages: it keeps its place when people press a button of the header. */
export const ScrollView = (props: ScrollViewProps & { ref?: Ref<ComponentRef<typeof NativeScrollView>> }) => (
  <NativeScrollView scrollsToTop={scrollsToTop()} {...props} />
);
