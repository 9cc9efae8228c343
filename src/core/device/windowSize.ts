import { Dimensions } from 'react-native';

/** The window's size as it is now; it follows rotation and resizing. */
export const windowSize = {
  get width() {
    return Dimensions.get('window').width;
  },
  get height() {
    return Dimensions.get('window').height;
  },
};
