import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { ScreenProps } from '../../registry';
import { HeaderIcon, type HeaderIconProps } from './HeaderIcon';

interface ShareIconProps extends ScreenProps, Pick<HeaderIconProps, 'size' | 'isDirected'> {
  icon?: HeaderIconProps['icon'];
  /** The route parameter whose function opens the choices for sharing. */
  callback?: string;
}

/** Shares what the screen shows, where the organisation lets people share. */
export function ShareIcon({ route, callback = 'openShareModal', ...props }: ShareIconProps) {
  if (!ApplicationSettingsHelper.enableShareUrl) return null;
  return (
    <HeaderIcon
      icon={props.icon ?? ImageAssets.shareFilled}
      label={CurrentLanguage.Language.header.share}
      testID="header-share"
      onPress={route.params?.[callback]}
      isBusy={Boolean(route.params?.fetchingBuzzOptionsForShare)}
      size={props.size}
      isDirected={props.isDirected}
    />
  );
}
