import { AppHelper } from '../../../core/AppHelper';
import { AppText, TextType } from '../../../ui/AppText';
import { htmlToText } from '../../../ui/html/htmlToText';
import { rowStyles } from './rowStyles';

/** A module's description as plain words. */
export const ExploreDescription = ({ text }: { text: string }) =>
  text ? (
    <AppText type={TextType.XSNORMAL} numberOfLines={3} style={rowStyles.text}>
      {AppHelper.isRichText(text) ? htmlToText(text) : text}
    </AppText>
  ) : null;
