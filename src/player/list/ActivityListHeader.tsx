import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readList } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { type ModuleVersion, VersionDropdown } from '../../modules/VersionDropdown';
import { AppText, TextType } from '../../ui/AppText';
import { readingColumn } from '../../ui/columns';
import { AnimatedImage } from '../../ui/pictures/AnimatedImage';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { useInsets } from '../../ui/useInsets';
import { pointsText } from '../frame/points';
import { BUTTONS_HEIGHT } from './ActivityContainerHeader';

interface ActivityListHeaderProps {
  moduleData: LearnerModule;
  activityCount: number;
  languageCount: number;
  /** Empty if the module has no picture. */
  imageUrl: string;
  containerWidth: number;
  isLandscape: boolean;
  onVersionSelect: (moduleId: number) => void;
  onPressPoints: () => void;
}

const PICTURE_RATIO = 1.8;
/** In landscape, the picture gets only this share of its usual height. */
const LANDSCAPE_SHARE = 0.3;
/** The header stays above the list, so larger texts may take only this much of its room. */
const MAX_FONT_SCALE = 1.3;

/** The module's versions, newest first, and the number of the open one. */
function versionsOf({ moduleData }: LearnerModule) {
  const versions = readList<ModuleVersion>(moduleData.versionList);
  return { versions, current: moduleData.versionDetail?.versionNumber as number | undefined };
}

function VersionPicker({ moduleData, onVersionSelect }: ActivityListHeaderProps) {
  const { versions, current } = versionsOf(moduleData);
  const isShown =
    ApplicationSettingsHelper.isVersionEnabled &&
    versions.length > 0 &&
    current !== undefined &&
    moduleData.isSelfPaced() &&
    moduleData.isVersionEnabled();
  if (!isShown) return null;
  return (
    <VersionDropdown
      textType={TextType.SBOLD}
      maxFontSizeMultiplier={MAX_FONT_SCALE}
      ctrStyle={styles.version}
      currentVersion={current}
      versionData={[...versions].reverse()}
      enableDropdown={versions.length > 1}
      enabledState={versions.length === 1}
      onSelect={({ versionNumber, moduleId }) => versionNumber !== current && onVersionSelect(moduleId)}
    />
  );
}

function OldVersionNotice({ moduleData }: { moduleData: LearnerModule }) {
  const [isOpen, setIsOpen] = useState(true);
  const { versions, current } = versionsOf(moduleData);
  const isOld = moduleData.isSelfPaced() && current !== undefined && versions.length > 0;
  if (!isOpen || !isOld || versions[0].versionNumber === current) return null;
  return (
    <View style={styles.notice}>
      <AppImage renderOnlyIcon source={ImageAssets.versionAlertInfo} pictureStyles={styles.noticeIcon} />
      <AppText type={TextType.SMEDIUM} numberOfLines={3} style={styles.noticeText}>
        {CurrentLanguage.Language.module.oldVersionAlertMsg}
      </AppText>
      <AppImage
        source={ImageAssets.simpleClose}
        pictureStyles={styles.noticeClose}
        touchBounds={{ top: 14, bottom: 14, left: 14, right: 14 }}
        accessibilityLabel={CurrentLanguage.Language.common.closeText}
        onPress={() => setIsOpen(false)}
      />
    </View>
  );
}

function Facts({ color, ...props }: ActivityListHeaderProps & { color: string }) {
  const { moduleData, activityCount, languageCount } = props;
  const { module, learnerAnalytics } = CurrentLanguage.Language;
  const minutes = moduleData.estimatedDurationForAllActivities ?? 0;
  const points = Object.values(moduleData.moduleCompletionPoints).reduce(
    (sum, value) => sum + (Number(value) || 0),
    0,
  );
  const text = [
    `${activityCount} ${activityCount === 1 ? module.activityText : module.activitiesText} `,
    minutes > 0 && fillTerms(module.estimatedMinutes, { estimated: minutes }),
    languageCount > 1 && fillTerms(module.availableLanguages, { languagesLabel: languageCount }),
  ];
  return (
    <View style={styles.facts}>
      <AppText type={TextType.SBOLD} maxFontSizeMultiplier={MAX_FONT_SCALE} style={{ color }}>
        {text.filter(Boolean).join('')}
      </AppText>
      {points > 0 && (
        <Touchable
          onPress={props.onPressPoints}
          hitSlop={{ top: 8, bottom: 8 }}
          style={styles.points}
          testID="module-points"
        >
          <AppText
            type={TextType.SBOLD}
            maxFontSizeMultiplier={MAX_FONT_SCALE}
            trimSpaces={false}
            style={{ color }}
          >
            {` | ${learnerAnalytics.pointsEarned} - ${pointsText(points)}`}
          </AppText>
          <AppImage
            fontIcon
            renderOnlyIcon
            directionSense
            source={ImageAssets.rightArrowSVG}
            size={12}
            tintColor={color}
          />
        </Touchable>
      )}
    </View>
  );
}

/** The module's picture with its name and most important facts. */
export function ActivityListHeader(props: ActivityListHeaderProps) {
  const { moduleData, imageUrl, containerWidth } = props;
  const { top } = useInsets();
  const minHeight = (containerWidth / PICTURE_RATIO) * (props.isLandscape ? LANDSCAPE_SHARE : 1);
  const { TRANSPARENT, BLACK, WHITE, TEXTCOLOR } = CurrentTheme.Theme;
  const color = imageUrl ? WHITE : TEXTCOLOR;
  return (
    <>
      <View style={{ minHeight }}>
        {imageUrl !== '' && (
          <AnimatedImage
            source={{ uri: imageUrl }}
            thumbnail={ImageAssets.placeholderImage}
            resizeMode="cover"
            containerStyle={StyleSheet.absoluteFill}
            style={styles.picture}
          />
        )}
        <LinearGradient colors={imageUrl ? [TRANSPARENT, BLACK] : [WHITE, WHITE]} style={styles.shade}>
          <View style={[styles.texts, { paddingTop: top + BUTTONS_HEIGHT }]}>
            <AppText
              type={TextType.MBOLD}
              maxFontSizeMultiplier={MAX_FONT_SCALE}
              numberOfLines={2}
              accessibilityRole="header"
              style={{ color }}
            >
              {moduleData.name}
            </AppText>
            <View style={props.isLandscape && styles.inRow}>
              <VersionPicker {...props} />
              <Facts {...props} color={color} />
            </View>
          </View>
        </LinearGradient>
      </View>
      <OldVersionNotice moduleData={moduleData} />
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  picture: { width: '100%', height: '100%' },
  shade: { flexGrow: 1, justifyContent: 'flex-end' },
  texts: { ...readingColumn, gap: 4, paddingHorizontal: 14, paddingBottom: 10 },
  // Leaves more room for the list on a phone in landscape.
  inRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
  version: { marginTop: 6, marginBottom: 4 },
  facts: { maxWidth: '100%', flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  points: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  notice: {
    ...readingColumn,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 14,
    paddingVertical: 10,
    backgroundColor: Theme.WARNING_BG,
  },
  noticeIcon: { width: 20, height: 20 },
  noticeText: { flex: 1, color: Theme.BLACK },
  noticeClose: { width: 10, height: 10 },
});
