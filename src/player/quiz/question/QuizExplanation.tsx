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

const nothingWritten = ['<p><br></p>', '{}'];

export const hasExplanation = (text: string | undefined): text is string =>
  Boolean(text) && !nothingWritten.includes(text!);

/** The HTML that the text is, or stands for; nothing when it is plain. */
function htmlOf(text: string): string | undefined {
  if (AppHelper.isRichText(text)) return text;
  const document = parseJson<BlockDocument | null>(text);
  return document !== null && typeof document === 'object' ? blockDocumentToHtml(document) : undefined;
}

/** Why an answer is right. */
export function QuizExplanation({ text, onShowFullScreenImage }: QuizExplanationProps) {
  const html = htmlOf(text);
  return html === undefined ? (
    <AppText type={TextType.SNORMAL} style={styles.text}>
      {text}
    </AppText>
  ) : (
    <QuizRichText html={html} textStyle={styles.text} onExpand={onShowFullScreenImage} />
  );
}

const styles = AppStyleSheet.create({ text: { color: CurrentTheme.Theme.TEXTCOLOR } });
