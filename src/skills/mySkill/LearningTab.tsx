import type { ComponentProps } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { LearningLists } from '../LearningLists';

/** The page around scrolls, so that the lists need a height of their own. */
export function LearningTab(props: ComponentProps<typeof LearningLists>) {
  const { height } = useWindowDimensions();
  return (
    <View style={{ height: height / 1.2 }}>
      <LearningLists {...props} />
    </View>
  );
}
