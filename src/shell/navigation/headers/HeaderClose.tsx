import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { HeaderIcon, type HeaderIconProps } from './HeaderIcon';

type HeaderCloseProps = Pick<HeaderIconProps, 'onPress' | 'tint' | 'size'> & {
  icon?: HeaderIconProps['icon'];
};

export const HeaderClose = ({ icon = ImageAssets.cancelSVG, size = 20, ...props }: HeaderCloseProps) => (
  <HeaderIcon
    icon={icon}
    label={CurrentLanguage.Language.common.closeText}
    testID="header-close"
    size={size}
    {...props}
  />
);
