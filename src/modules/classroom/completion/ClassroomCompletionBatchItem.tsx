import { memo } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { raisedCard } from '../../../ui/raisedCard';
import { Touchable } from '../../../ui/Touchable';
import { linesFor } from '../../../ui/textScale';
import type { BatchToComplete } from '../ClassroomBatchApi';
import { BatchTexts } from './BatchTexts';

interface ClassroomCompletionBatchItemProps {
  batch: BatchToComplete;
  onPressBatch: (batch: BatchToComplete) => void;
}

export const ClassroomCompletionBatchItem = memo(function ClassroomCompletionBatchItem({
  batch,
  onPressBatch,
}: ClassroomCompletionBatchItemProps) {
  return (
    <Touchable onPress={() => onPressBatch(batch)} style={styles.card} testID={`complete-${batch.batchId}`}>
      <View style={styles.texts}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={linesFor(1)} style={styles.name}>
          {batch.moduleName}
        </AppText>
        <BatchTexts batch={batch} />
      </View>
      <AppImage
        fontIcon
        renderOnlyIcon
        directionSense
        source={ImageAssets.rightArrowSVG}
        size={16}
        tintColor={CurrentTheme.Theme.NEUTRALCOLOR}
      />
    </Touchable>
  );
});

const styles = AppStyleSheet.create({
  card: {
    ...raisedCard,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    marginBottom: 16,
    padding: 16,
  },
  texts: { flex: 1, gap: 4 },
  name: { color: CurrentTheme.Theme.TEXTCOLOR },
});
