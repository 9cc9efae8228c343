import { render } from '@testing-library/react';
import { expect, it } from 'vitest';
import { WebView, type WebViewProps } from './webView';

it.each<[string, Omit<WebViewProps, 'source'>, string, boolean]>([
  ['a page', {}, 'https://x.test/', true],
  ['a document, which browsers show nowhere else', {}, 'https://x.test/a.pdf', false],
  ['what calls itself a document in a post', { deniesCapture: true }, 'https://x.test/a.pdf', true],
])('stops %s from replacing the app: %s', (_, props, uri, isKept) => {
  const { container } = render(<WebView source={{ uri }} {...props} />);
  const rights = container.querySelector('iframe')!.getAttribute('sandbox');
  expect(rights !== null && !rights.includes('top-navigation')).toBe(isKept);
});

it.each([
  ['a page of another host', 'https://x.test/', true],
  ['one that lies beside the app', `${window.location.origin}/uploads/1.html`, false],
])('stops %s in a post from saving files and opening dialogs; own storage: %s', (_, uri, hasOrigin) => {
  const { container } = render(<WebView source={{ uri }} deniesCapture />);
  const rights = container.querySelector('iframe')!.getAttribute('sandbox')!;
  expect(rights).toContain('allow-scripts');
  expect(rights).not.toMatch(/downloads|modals/);
  expect(rights.includes('same-origin')).toBe(hasOrigin);
});
