import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';

interface AnalyticsCardProps {
  children: ReactNode;
  onPress?: () => void;
  testID: string;
}

export const AnalyticsCard = ({ children, onPress, testID }: AnalyticsCardProps) =>
  onPress ? (
    <Touchable highlight onPress={onPress} style={styles.card} testID={testID}>
      {children}
    </Touchable>
  ) : (
    <View style={styles.card} testID={testID}>
      {children}
    </View>
  );

const styles = AppStyleSheet.create({
  card: { ...raisedCard, gap: 14, padding: 16 },
});
