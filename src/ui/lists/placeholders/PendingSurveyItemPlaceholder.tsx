import { View } from 'react-native';
import { Bar } from './Bar';
import { placeholderStyles } from './placeholderStyles';

export const PendingSurveyItemPlaceholder = () => (
  <View style={[placeholderStyles.card, placeholderStyles.column]}>
    <Bar width={180} height={20} />
    <Bar width={140} height={20} />
  </View>
);
