import { View } from 'react-native';
import { windowSize } from '../../../core/device/windowSize';
import { Bar, RoundBar } from './Bar';
import { placeholderStyles } from './placeholderStyles';

interface JourneyItemPlaceholderProps {
  horizontal?: boolean;
  numberOfColumns?: number;
}

export function JourneyItemPlaceholder({
  horizontal = false,
  numberOfColumns = 1,
}: JourneyItemPlaceholderProps) {
  const { card, centered, column } = placeholderStyles;
  if (horizontal) {
    return (
      <View style={[card, column, { width: 200, height: 100, justifyContent: 'center' }]}>
        <Bar width={windowSize.width / 2 - 20} height={20} />
        <Bar width={100} height={15} />
      </View>
    );
  }
  return (
    <View
      style={[
        card,
        centered,
        {
          flexShrink: 1,
          width: `${100 / numberOfColumns}%`,
          height: 180,
          marginHorizontal: 5,
          borderRadius: 4,
        },
      ]}
    >
      <RoundBar size={50} />
      <Bar width={100} height={17} />
      <Bar width={70} height={20} radius={20} />
    </View>
  );
}
