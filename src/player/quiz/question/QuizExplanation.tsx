import { AppHelper } from '../../../core/AppHelper';
import { parseJson } from '../../../core/lib/parseJson';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { type BlockDocument, blockDocumentToHtml } from '../../blockDocumentToHtml';
import { QuizRichText } from './QuizRichText';

interface QuizExplanationProps {
  /** HTML, the JSON text of a block document, or plain text. */
  text: string;
  onShowFullScreenImage: (src: string) => void;
}

const nothingWritten = ['<p><br></p>', '{}', 'null'];

export const hasExplanation = (text: string | undefined): text is string =>
  Boolean(text) && !nothingWritten.includes(text!);

/** Plain text may have been stored as JSON as well, in quotes. */
function read(text: string): { html: string } | { plain: string } {
  const stored = parseJson<BlockDocument | string | number>(text);
  // Check this before looking for markup: a document's text may contain "&copy;" or a tag.
  if (stored && typeof stored === 'object') return { html: blockDocumentToHtml(stored) };
  const written = String(stored ?? text);
  return AppHelper.isRichText(written) ? { html: written } : { plain: written };
}

/** Why an answer is right. */
export function QuizExplanation({ text, onShowFullScreenImage }: QuizExplanationProps) {
  const explanation = read(text);
  return 'plain' in explanation ? (
    <AppText type={TextType.SNORMAL} style={styles.text}>
      {explanation.plain}
    </AppText>
  ) : (
    <QuizRichText html={explanation.html} textStyle={styles.text} onExpand={onShowFullScreenImage} />
  );
}

const styles = AppStyleSheet.create({ text: { color: CurrentTheme.Theme.TEXTCOLOR } });
