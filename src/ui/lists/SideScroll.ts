/**
 * For content that scrolls sideways inside pages that are swiped. On Android, only scroll views from this
 * package get the drag before the page does.
 */
export { ScrollView as SideScroll } from 'react-native-gesture-handler';
