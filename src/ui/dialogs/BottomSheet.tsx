import { StyleSheet } from 'react-native';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppModalBox, type ModalBoxProps } from './AppModalBox';

/** Comes up from the bottom, and goes by a swipe, a tap beside it or the back button. */
export const BottomSheet = (props: Omit<ModalBoxProps, 'position'>) => (
  <AppModalBox
    position="bottom"
    backdropColor={CurrentTheme.Theme.BLACK}
    backButtonClose
    backdropPressToClose
    swipeToClose
    {...props}
    style={[styles.sheet, props.style]}
  />
);

const styles = StyleSheet.create({ sheet: { maxWidth: 640 } });
