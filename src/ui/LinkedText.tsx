import type { ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showSnackbar } from '../core/notices';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { clipboard } from '../platform/clipboard';
import { automationProps } from './automation';
import { openInApp } from './openInApp';
import { handOver } from './openOutside';
import { webAddress } from './webAddress';

const copy = async (word: string) => {
  if (await clipboard.copy(word)) showSnackbar({ text: CurrentLanguage.Language.share.copyLinkSuccess });
};

const open = async (address: string, word: string) => {
  if (!openInApp(address) && !(await handOver(address))) await copy(word);
};

interface LinkedTextProps {
  text: string;
  linkStyle?: StyleProp<TextStyle>;
  automationId: string | undefined;
}

/** A text whose web addresses open when pressed and are copied when held. */
export function LinkedText({ text, linkStyle, automationId }: LinkedTextProps) {
  const look = {
    color: CurrentTheme.Theme.LINK_BLUE,
    textDecorationLine: 'underline',
    // In browsers, react-native-web would give each nested text its own value.
    wordWrap: 'inherit',
  } as TextStyle;
  const drawn: ReactNode[] = [];
  // The words between two addresses are drawn as one text: word by word, a long text would be slow.
  let between = '';
  // `split` also returns the white space, as every other piece. Except for line breaks, it is drawn as plain
  // spaces.
  text
    .replace(/\r\n?/g, '\n')
    .split(/(\s+)/)
    .forEach((piece, index) => {
      const address = index % 2 === 0 ? webAddress(piece) : undefined;
      if (!address) {
        between += piece.replace(/[^\S\n]/g, ' ');
        return;
      }
      drawn.push(
        between,
        <Text
          key={index}
          selectable={false}
          accessibilityRole="link"
          allowFontScaling={AppHelper.allowFontScaling}
          {...automationProps(automationId)}
          onPress={() => open(address, piece)}
          onLongPress={() => copy(piece)}
          style={[look, linkStyle]}
        >
          {piece}
        </Text>,
      );
      between = '';
    });
  return [...drawn, between];
}
