import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useInView } from '../../media/useInView';
import { useBackPress } from '../../ui/useBackPress';

const backActions = ['GO_BACK', 'POP'];

/** While `isHeld`, whoever goes back from the screen is warned first, by the header as by the device. */
export function useLeaveWarning(isHeld: boolean, warn: () => void) {
  const navigation = useNavigation();
  usePreventRemove(isHeld, ({ data: { action } }) => {
    if (backActions.includes(action.type)) warn();
    // Signing out, for one, waits for nobody.
    else navigation.dispatch(action);
  });
  // A browser has changed its address already when the navigator hears of it.
  useBackPress(() => {
    warn();
    return true;
  }, useInView() && isHeld);
}
