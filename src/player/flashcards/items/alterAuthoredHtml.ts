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

/** Strong text has the bold face of the font around it. */
function alterStrong(element: HtmlElement) {
  const named = ancestorsOf(element).find((ancestor) => styleOf(ancestor).includes('font-family'));
  append(element, named ? fontDeclaration(styleOf(named), true) : `font-family: ${FontFamily.BOLD}`);
}

function alterFont(element: HtmlElement) {
  const isInStrong = ancestorsOf(element).some(({ tag }) => tag === 'strong');
  append(element, fontDeclaration(styleOf(element), isInStrong));
}

/** The colour that the card gives to a span would hide that of the paragraph around it. */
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

/** Fits what authors wrote for the web to the app's faces and the deck's colours. */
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
