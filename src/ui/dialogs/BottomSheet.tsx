import { StyleSheet } from 'react-native';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppModalBox, type ModalBoxProps } from './AppModalBox';

/** A box that comes up from the bottom. A swipe down, a tap beside it and Back close it. */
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
