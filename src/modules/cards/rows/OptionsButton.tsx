import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { AppImage } from '../../../ui/pictures/AppImage';
import type { ShowOptions } from './ModuleRowProps';

interface OptionsButtonProps {
  module: LearnerModule;
  onPress: ShowOptions | undefined;
}

// The touch area doesn't reach towards the name, because a press there opens the module.
const reach = { top: 15, bottom: 15, right: 15, left: 0 };

export const OptionsButton = ({ module, onPress }: OptionsButtonProps) => (
  <AppImage
    fontIcon
    source={ImageAssets.optionsSVG}
    size={16}
    tintColor={CurrentTheme.Theme.TEXTCOLORTWO}
    touchBounds={reach}
    accessibilityLabel={`${CurrentLanguage.Language.common.moreOptionsText}: ${module.name}`}
    onPress={() => onPress?.({ moduleId: module.moduleId ?? -1, name: module.name ?? '' })}
  />
);
