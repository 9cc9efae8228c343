import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { HeaderIcon, type HeaderIconProps } from './HeaderIcon';

type HeaderBackProps = Pick<HeaderIconProps, 'onPress' | 'tint' | 'style'>;

/** The back control of every header. */
export const HeaderBack = (props: HeaderBackProps) => (
  <HeaderIcon
    icon={ImageAssets.backSVG}
    label={CurrentLanguage.Language.common.backText}
    testID="header-back"
    isDirected
    {...props}
  />
);
