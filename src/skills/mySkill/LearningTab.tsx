import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { LearningLists } from '../LearningLists';

export const LearningTab = (props: ComponentProps<typeof LearningLists>) => (
  <View style={CommonStyles.flex}>
    <LearningLists {...props} />
  </View>
);
