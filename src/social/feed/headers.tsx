import { screenBack } from '../../shell/navigation/headers/backRules';
import { HeaderClose } from '../../shell/navigation/headers/HeaderClose';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';

export const newPostHeader = stackHeader({
  text: ({ buzz }) => buzz.createBuzz,
  isLarge: true,
  back: null,
  headerTitleAlign: 'left',
  // Swiping the screen away would lose what was written.
  gestureEnabled: false,
  right: (props) => <HeaderClose size={24} onPress={() => screenBack('onClose')(props)} />,
});
