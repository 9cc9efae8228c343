import { View } from 'react-native';
import { Bar } from './Bar';
import { placeholderStyles } from './placeholderStyles';

export const CompletedModuleItemPlaceholder = () => (
  <View style={placeholderStyles.row}>
    <Bar width={70} height={70} radius={5} />
    <View style={placeholderStyles.column}>
      <Bar width={180} height={20} />
      <Bar width={140} height={20} />
    </View>
  </View>
);
