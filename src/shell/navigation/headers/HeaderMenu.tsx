import { DrawerActions } from '@react-navigation/native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { HeaderIcon } from './HeaderIcon';

export const HeaderMenu = ({ navigation }: { navigation: any }) => (
  <HeaderIcon
    icon={ImageAssets.menuSVG}
    label={CurrentLanguage.Language.header.menu}
    testID="header-menu"
    isDirected
    onPress={() => navigation.dispatch(DrawerActions.openDrawer())}
  />
);
