import { useWindowDimensions, View } from 'react-native';
import { AppShimmerPlaceholder } from './AppShimmerPlaceholder';
import { placeholderStyles } from './placeholderStyles';

export function CoachingPlaceholder() {
  const { width } = useWindowDimensions();
  return (
    <View style={[placeholderStyles.card, placeholderStyles.centered, { width: width - 32, height: 100 }]}>
      <AppShimmerPlaceholder width={200} />
      <AppShimmerPlaceholder width={250} />
    </View>
  );
}
