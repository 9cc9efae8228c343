import { expect, it } from 'vitest';
import { type HtmlElement, parseHtml } from '../../../ui/html/parseHtml';
import { alterAuthoredHtml } from './alterAuthoredHtml';

/** The style of the innermost element, after all elements around it were altered. */
function innermostStyle(html: string) {
  const alter = alterAuthoredHtml('#123456');
  let [element] = parseHtml(html) as HtmlElement[];
  for (;;) {
    alter(element);
    const child = element.children.find((one) => typeof one === 'object');
    if (!child) return element.attributes.style;
    element = child;
  }
}

it.each([
  [
    'a font after a style that is left open',
    `<p style="font-family: 'Lato', sans-seriff; color: red">a</p>`,
    `font-family: 'Lato', sans-seriff; color: red;font-family: Lato-Regular`,
  ],
  [
    'strong text in the bold face of what is around it',
    '<p style="font-family: SFUIText-Medium"><strong>a</strong></p>',
    'font-family: NunitoSans-SemiBold',
  ],
  ['strong text without a font', '<p><strong>a</strong></p>', 'font-family: NunitoSans-Bold'],
  ['a span in the colour around it', '<p style="color: red"><span>a</span></p>', 'color: red'],
  ['a heading in the colour of the text', '<h2>a</h2>', 'color:#123456;'],
])('draws %s', (_, html, style) => {
  expect(innermostStyle(html)).toBe(style);
});
