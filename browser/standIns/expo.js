import { createElement } from 'react';
import { createRoot } from 'react-dom/client';

// Replaces the index of the package `expo`, which also sets up what only Metro's bundles need.
export * from 'expo-modules-core';
export { requireNativeViewManager as requireNativeView } from 'expo-modules-core';
export { useEvent, useEventListener } from '../../node_modules/expo/build/hooks/useEvent';

export const isRunningInExpoGo = () => false;

export function registerRootComponent(Root) {
  createRoot(document.getElementById('root')).render(createElement(Root));
}
