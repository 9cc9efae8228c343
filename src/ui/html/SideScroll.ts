/** Scrolls sideways in pages that are swiped: Android gives the drag to whichever of both the package knows. */
export { ScrollView as SideScroll } from 'react-native-gesture-handler';
