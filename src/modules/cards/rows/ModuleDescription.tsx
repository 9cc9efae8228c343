import { useMemo } from 'react';
import { AppHelper } from '../../../core/AppHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { FontSizes } from '../../../core/theme/fonts';
import { AppText, TextType } from '../../../ui/AppText';
import { HtmlView } from '../../../ui/HtmlView';
import { clipHtml } from './clipHtml';

const MAX_LENGTH = 80;

function RichDescription({ html }: { html: string }) {
  const clipped = useMemo(() => clipHtml(html, MAX_LENGTH), [html]);
  return <HtmlView html={clipped} omitImages numberOfLines={2} textStyle={styles.rich} />;
}

/** The beginning of a module's description, which may be HTML or plain text. */
export function ModuleDescription({ text }: { text: string }) {
  if (!text) return null;
  if (AppHelper.isRichText(text)) return <RichDescription html={text} />;
  return (
    <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.plain}>
      {text}
    </AppText>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  rich: { fontSize: FontSizes.SMALL, color: Theme.TEXTCOLORTHREE },
  plain: { minHeight: 30, color: Theme.TEXTCOLORTHREE },
});
