import type { StyleProp, TextStyle } from 'react-native';
import { readRecord } from '../../core/lib/readValues';
import { HtmlView } from '../../ui/HtmlView';
import { blockDocumentToHtml } from '../blockDocumentToHtml';

interface BlockTextProps {
  /** JSON text of a block document. */
  document: string;
  textStyle?: StyleProp<TextStyle>;
}

export const BlockText = ({ document, textStyle }: BlockTextProps) => (
  <HtmlView html={blockDocumentToHtml(readRecord(document))} textStyle={textStyle} />
);
