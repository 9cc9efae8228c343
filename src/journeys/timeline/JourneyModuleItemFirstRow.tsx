import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { readableOn } from '../../core/theme/readableOn';
import { Module } from '../../models/module/Module';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { PictureOrPlaceholder } from '../../ui/cards/PictureOrPlaceholder';
import { AppImage } from '../../ui/pictures/AppImage';
import type { TimelineItem } from '../journeyRules';
import { AdaptiveShade } from './AdaptiveShade';

interface JourneyModuleItemFirstRowProps {
  item: TimelineItem;
  height: number;
  isStandardJourney?: boolean;
  isDripJourney?: boolean;
  /** False for reopened and locked items. */
  hasStatusLine?: boolean;
}

function StatusLine({ item, isDripJourney }: Pick<JourneyModuleItemFirstRowProps, 'item' | 'isDripJourney'>) {
  const { moduleStatus, showTimeIcon } = item.getJourneyModuleStatusText(true, isDripJourney);
  if (!moduleStatus) return null;
  return (
    <View style={styles.status}>
      {showTimeIcon && (
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.timeSVG}
          size={13}
          tintColor={CurrentTheme.Theme.WHITE}
        />
      )}
      <AppText type={TextType.XSNORMAL} numberOfLines={2} style={styles.statusText}>
        {moduleStatus}
      </AppText>
    </View>
  );
}

/** The picture of an item with its kind, skill and name. */
export const JourneyModuleItemFirstRow = memo(function JourneyModuleItemFirstRow(
  props: JourneyModuleItemFirstRowProps,
) {
  const { item, height, isStandardJourney = false, isDripJourney, hasStatusLine = false } = props;
  const { Theme } = CurrentTheme;
  const isArtifact = item.moduleType === Module.ModuleTypes.ARTIFACT;
  const typeColor = Module.getModuleBackgroundColorByType(item.moduleType);
  return (
    <View style={[styles.row, { height }]}>
      <View style={StyleSheet.absoluteFill}>
        <PictureOrPlaceholder
          url={isStandardJourney ? item.imageUrl : item.moduleImageUrl}
          style={styles.picture}
          containerStyle={styles.picture}
        />
      </View>
      {isStandardJourney ? <View style={[StyleSheet.absoluteFill, styles.shade]} /> : <AdaptiveShade />}
      <View style={styles.tags}>
        <AppTag
          text={Module.getModuleTypeText(item as { moduleType: number })}
          textType={TextType.XSMEDIUM}
          textStyle={{ color: readableOn(typeColor) }}
          ctrStyle={[styles.typeTag, { backgroundColor: typeColor }]}
        />
        {item.skillName ? (
          <AppTag
            text={item.skillName}
            textType={TextType.XSMEDIUM}
            textStyle={{ color: Theme.BLACK }}
            ctrStyle={styles.skillTag}
          />
        ) : null}
      </View>
      <AppText type={TextType.SEMIBOLD} numberOfLines={2} lineHeight={18} style={styles.name}>
        {item.name}
      </AppText>
      {isStandardJourney && hasStatusLine && !isArtifact && (
        <StatusLine item={item} isDripJourney={isDripJourney} />
      )}
    </View>
  );
});

const { Theme } = CurrentTheme;

const tag = { maxWidth: 150, paddingVertical: 2, paddingHorizontal: 8 };

const styles = AppStyleSheet.create({
  row: { gap: 6, padding: 10, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  shade: { backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  tags: { flexDirection: 'row', gap: 10 },
  typeTag: tag,
  skillTag: { ...tag, flexShrink: 1, backgroundColor: Theme.WHITE },
  name: { color: Theme.WHITE },
  status: { flexDirection: 'row', alignItems: 'center', gap: 5, marginTop: 'auto' },
  statusText: { flexShrink: 1, color: Theme.WHITE },
});
