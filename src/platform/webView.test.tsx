import { render } from '@testing-library/react';
import { expect, it } from 'vitest';
import { WebView, type WebViewProps } from './webView';

it.each<[string, Omit<WebViewProps, 'source'>, string, boolean]>([
  ['a page', {}, 'https://x.test/', true],
  ['a document, which browsers show nowhere else', {}, 'https://x.test/a.pdf', false],
  ['what calls itself a document in a post', { deniesCapture: true }, 'https://x.test/a.pdf', true],
])('keeps %s from replacing the app: %s', (_, props, uri, isKept) => {
  const { container } = render(<WebView source={{ uri }} {...props} />);
  const rights = container.querySelector('iframe')!.getAttribute('sandbox');
  expect(rights !== null && !rights.includes('top-navigation')).toBe(isKept);
});
