import { AppText, TextType } from '../../../ui/AppText';
import { plainText } from '../../../ui/html/plainText';
import { rowStyles } from './rowStyles';

/** A module's description as plain words. */
export const ExploreDescription = ({ text }: { text: string }) =>
  text ? (
    <AppText type={TextType.XSNORMAL} numberOfLines={3} style={rowStyles.text}>
      {plainText(text)}
    </AppText>
  ) : null;
