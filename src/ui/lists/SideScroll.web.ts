export { ScrollView as SideScroll } from 'react-native';
