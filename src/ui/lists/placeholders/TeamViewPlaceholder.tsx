import { View } from 'react-native';
import { Bar, RoundBar } from './Bar';
import { placeholderStyles } from './placeholderStyles';

export const TeamViewPlaceholder = () => (
  <View style={[placeholderStyles.card, placeholderStyles.centered, { width: 200, height: 249 }]}>
    <RoundBar size={80} />
    <Bar width={130} height={20} />
    <Bar width={80} height={15} />
  </View>
);
