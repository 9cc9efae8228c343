import { useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { TextType } from '../AppText';
import { AppImage } from '../pictures/AppImage';
import { Tooltip, type TooltipProps } from './Tooltip';

interface AppTooltipProps extends Pick<TooltipProps, 'isAbove' | 'color'> {
  message: string;
  /** Draws the icon in white, for an active block tab. */
  isActive?: boolean;
}

/** An information icon with a short hint. */
export function AppTooltip({ message, isActive = false, ...look }: AppTooltipProps) {
  const [isVisible, setVisible] = useState(false);
  const { WHITE, BLACK } = CurrentTheme.Theme;
  return (
    <Tooltip
      {...look}
      isVisible={isVisible}
      onClose={() => setVisible(false)}
      text={message}
      textType={TextType.NORMAL}
      numberOfLines={2}
    >
      <AppImage
        fontIcon
        source={ImageAssets.information}
        size={20}
        tintColor={isActive ? WHITE : BLACK}
        accessibilityLabel={CurrentLanguage.Language.common.infoText}
        touchBounds={{ top: 12, bottom: 12, left: 12, right: 12 }}
        onPress={() => setVisible(true)}
      />
    </Tooltip>
  );
}
