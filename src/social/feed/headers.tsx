import { screenBack } from '../../shell/navigation/headers/backRules';
import { HeaderClose } from '../../shell/navigation/headers/HeaderClose';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';

export const newPostHeader = stackHeader({
  text: ({ buzz }) => buzz.createBuzz,
  isLarge: true,
  back: null,
  headerTitleAlign: 'left',
  // What was written would go with the screen.
  gestureEnabled: false,
  right: (props) => <HeaderClose size={24} onPress={() => screenBack('onClose')(props)} />,
});
