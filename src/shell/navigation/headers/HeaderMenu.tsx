import { DrawerActions } from '@react-navigation/native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { GenerateAutomationId } from '../../../ui/automation';
import { HeaderIcon } from './HeaderIcon';

interface HeaderMenuProps {
  navigation: Navigation;
  generateAutomationId?: GenerateAutomationId;
}

export const HeaderMenu = ({ navigation, generateAutomationId }: HeaderMenuProps) => (
  <HeaderIcon
    icon={ImageAssets.menuSVG}
    label={CurrentLanguage.Language.header.menu}
    testID="header-menu"
    isDirected
    uniqueId="1705503986063"
    generateAutomationId={generateAutomationId}
    onPress={() => navigation.dispatch(DrawerActions.openDrawer())}
  />
);
