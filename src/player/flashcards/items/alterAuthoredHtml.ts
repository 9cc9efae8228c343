import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { FontFamily } from '../../../core/theme/fonts';
import type { HtmlElement } from '../../../ui/html/parseHtml';
import { fontDeclaration } from './webFonts';

const styleOf = (element: HtmlElement | null) => element?.attributes.style ?? '';

function append(element: HtmlElement, declaration: string | undefined) {
  if (!declaration) return;
  const style = styleOf(element).trim();
  element.attributes.style = `${style}${style && !style.endsWith(';') ? ';' : ''}${declaration}`;
}

function ancestorsOf(element: HtmlElement): HtmlElement[] {
  return element.parent ? [element.parent, ...ancestorsOf(element.parent)] : [];
}

/** Gives strong text the bold font that belongs to the font around it. */
function alterStrong(element: HtmlElement) {
  const named = ancestorsOf(element).find((ancestor) => styleOf(ancestor).includes('font-family'));
  append(element, named ? fontDeclaration(styleOf(named), true) : `font-family: ${FontFamily.BOLD}`);
}

function alterFont(element: HtmlElement) {
  const isInStrong = ancestorsOf(element).some(({ tag }) => tag === 'strong');
  append(element, fontDeclaration(styleOf(element), isInStrong));
}

/** Copies the paragraph's colour to a span in it. Otherwise the card's own colour for spans would hide it. */
function inheritColor(element: HtmlElement) {
  if (styleOf(element).includes('color')) return;
  append(
    element,
    styleOf(element.parent)
      .split(';')
      .find((piece) => piece.includes('color')),
  );
}

function colorHeading(element: HtmlElement, color: string) {
  const [first] = element.children;
  if (typeof first === 'object' && styleOf(first).includes('color')) return;
  element.attributes.style = `color:${color};${styleOf(element)}`;
}

/** Changes HTML that authors wrote for the web, so that it uses the app's fonts and the deck's colours. */
export const alterAuthoredHtml =
  (textColor: string = CurrentTheme.Theme.BLACK) =>
  (element: HtmlElement) => {
    if (/^h[1-6]$/.test(element.tag)) colorHeading(element, textColor);
    else if (element.tag === 'strong') alterStrong(element);
    else {
      alterFont(element);
      if (element.tag === 'span') inheritColor(element);
    }
  };
