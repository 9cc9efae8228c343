import { memo, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { logFailure } from '../../models/logFailure';
import type { ArtifactModule } from '../../models/module/ArtifactModule';
import {
  type RecommendationEvent,
  RecommendedModulesHelper,
} from '../../models/recommendations/RecommendedModulesHelper';
import { ViewSource } from '../../models/recommendations/ViewSource';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { LazySVGView } from '../../ui/pictures/LazySVGView';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import { usePageWidth } from '../../ui/usePageWidth';
import { CardSkillTag } from './CardSkillTag';
import { gridCardWidth, ITEM_HEIGHT } from './cardSizes';
import { cardStyles } from './cardStyles';
import { RankNumber } from './RankNumber';

interface ArtifactsSearchResultItemProps {
  artifactItem: ArtifactModule;
  navigation: Navigation;
  /** One of `ArtifactModule.ViewSource`. */
  viewSource?: string;
  itemHeight?: number;
  /** May set the width and the margins; the height always comes from `itemHeight`. */
  containerStyle?: StyleProp<ViewStyle>;
  canShowSkillName?: boolean;
  canShowRankingNumber?: boolean;
  index?: number;
  onArtifactItemClicked?: () => void;
  reloadSearchView?: () => void;
  skillId?: number;
  /** Whether the card is in a list of recommendations: then taps are logged with `category`. */
  recommended?: boolean;
  category?: string;
  /** While the learner adds skills, cards can't be opened. */
  isFromAddSkill?: boolean;
  isEnhancedSkillsUI?: boolean;
}

/** Logs a tap on a recommended item, which also counts as enrolling in it. */
function logTap(itemId: number, category: string) {
  const event = { viewSource: ViewSource.RECOMMENDED, itemType: 'artifact', itemId, category } as const;
  for (const action of ['clicked', 'enrolled'] satisfies RecommendationEvent['action'][]) {
    RecommendedModulesHelper.logEvent({ action, ...event }).catch((failure) =>
      logFailure('Content item card', failure),
    );
  }
}

function PictureTags({ item, viewSource }: { item: ArtifactModule; viewSource: string }) {
  const { freeText, completedText, enrolledText } = CurrentLanguage.Language.common;
  const isFree = viewSource === ViewSource.RECOMMENDED && ApplicationSettingsHelper.hasLearningWallet;
  const { isCompletedAlready, isEnrolledAlready, rating, totalRating } = item;
  return (
    <>
      {isFree && <AppTag text={freeText} ctrStyle={[cardStyles.tag, styles.free]} />}
      {(isCompletedAlready || isEnrolledAlready) && (
        <AppTag
          text={isCompletedAlready ? completedText : enrolledText}
          ctrStyle={[cardStyles.tag, cardStyles.atStart, isCompletedAlready && styles.completed]}
        />
      )}
      {rating > -1 && (
        <AppTag
          text={`${rating}/${totalRating || 5}`}
          textStyle={styles.ratingText}
          ctrStyle={[cardStyles.tag, styles.rating, isFree ? styles.overFree : cardStyles.atEnd]}
        />
      )}
    </>
  );
}

function progressOf(item: ArtifactModule): number {
  if (item.isCompletedAlready) return 100;
  if (item.completionPercentage) return Math.round(item.completionPercentage);
  const seconds = item.getArtifactDurationInSeconds();
  const spent = item.lastPlayedDuration || item.timeSpent;
  return seconds > 0 ? Math.min(99, Math.round((spent / seconds) * 100)) : 0;
}

function Progress({ item }: { item: ArtifactModule }) {
  const { minText, minsText } = CurrentLanguage.Language.artifact;
  const minutes = item.getArtifactDurationInMinutes();
  const percentage = progressOf(item);
  return (
    <View style={styles.facts}>
      {minutes > 0 && (
        <>
          <LazySVGView source={SvgAssets.moduleSvg} width={20} height={20} />
          <AppText type={TextType.XSMEDIUM} style={styles.fact}>
            {`${minutes} ${minutes === 1 ? minText : minsText}`}
          </AppText>
          <View style={styles.divider} />
        </>
      )}
      <LazySVGView source={SvgAssets.hourGlassSvg} width={20} height={20} />
      <AppText type={TextType.XSMEDIUM} style={styles.fact}>{`${percentage}%`}</AppText>
    </View>
  );
}

/** An article, video or podcast as a card. */
export const ArtifactsSearchResultItem = memo(function ArtifactsSearchResultItem(
  props: ArtifactsSearchResultItemProps,
) {
  const { artifactItem, navigation, viewSource = ViewSource.SEARCH, itemHeight = ITEM_HEIGHT } = props;
  const { canShowSkillName = true, canShowRankingNumber = false, isEnhancedSkillsUI = false } = props;
  const width = usePageWidth();
  const { moduleId, name, moduleImageUrl, moduleTypeImageUrl } = artifactItem;
  const { skillName, skillsCount } = artifactItem.getAssociatedSkills();
  const [, setFinished] = useState(false);
  useAppEvent('artifactCompleted', (id) => {
    if (String(id) !== String(moduleId)) return;
    // Also stored in the list's own object, so that a rebuilt card shows it, too.
    artifactItem.isCompletedAlready = true;
    setFinished(true);
  });

  const navigateToArtifactModuleView = () => {
    if (props.recommended) logTap(moduleId, props.category ?? '');
    props.onArtifactItemClicked?.();
    navigateToScreen(navigation, RouteNames.ARTIFACT_VIEW, {
      key: String(moduleId),
      clientSkillId: props.skillId,
      artifact: artifactItem,
      viewSource,
      reloadSearch: () => props.reloadSearchView?.(),
    });
  };

  return (
    <View
      style={[cardStyles.card, { width: gridCardWidth(width) }, props.containerStyle, { height: itemHeight }]}
    >
      <Touchable
        rippleInForeground
        disabled={props.isFromAddSkill}
        onPress={navigateToArtifactModuleView}
        style={cardStyles.press}
      >
        <View style={cardStyles.cover}>
          <View style={[cardStyles.picture, StyleSheet.absoluteFill]}>
            <AppAnimatedImage
              uri={moduleImageUrl?.includes('.gif') ? undefined : moduleImageUrl}
              thumbnail={ImageAssets.placeholderImage}
              pictureStyles={cardStyles.image}
              containerStyle={StyleSheet.absoluteFill}
            />
          </View>
          {!isEnhancedSkillsUI && <PictureTags item={artifactItem} viewSource={viewSource} />}
        </View>
        <View style={[cardStyles.texts, styles.details]}>
          <AppText type={TextType.SEMIBOLD} numberOfLines={2} lineHeight={18} style={cardStyles.name}>
            {name}
          </AppText>
          {isEnhancedSkillsUI ? (
            <Progress item={artifactItem} />
          ) : (
            <>
              {canShowSkillName && <CardSkillTag name={skillName} others={skillsCount} />}
              {/* Modules in the same row show their version here. */}
              {ApplicationSettingsHelper.isVersionEnabled && props.recommended && (
                <View style={cardStyles.version} />
              )}
              <View style={styles.source}>
                {moduleTypeImageUrl && (
                  <CachedImage source={{ uri: moduleTypeImageUrl }} style={styles.logo} />
                )}
              </View>
            </>
          )}
        </View>
        {isEnhancedSkillsUI && <View style={[styles.bar, { width: `${progressOf(artifactItem)}%` }]} />}
      </Touchable>
      {canShowRankingNumber && !isEnhancedSkillsUI && <RankNumber index={props.index ?? -1} />}
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  // The "free" tag hangs over the lower edge of the picture.
  free: { bottom: -13, end: 8 },
  overFree: { bottom: 14 + 22 * (textScale() - 1), end: 8 },
  completed: { backgroundColor: Theme.SUCCESS },
  rating: { backgroundColor: Theme.WHITE },
  ratingText: { color: Theme.TEXTCOLOR },
  details: { paddingHorizontal: 10, paddingTop: 14 },
  // Without a logo, its place stays empty, so that the texts of cards side by side line up.
  source: { height: 32, marginTop: 4, alignItems: 'center' },
  logo: { width: '60%', height: 30, resizeMode: 'contain' },
  facts: { flexDirection: 'row', alignItems: 'center', gap: 4, marginVertical: 10 },
  fact: { color: Theme.TEXTCOLORTWO },
  divider: { width: 1, height: 16, marginHorizontal: 4, backgroundColor: Theme.BORDER },
  bar: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    height: 5,
    borderBottomStartRadius: 10,
    backgroundColor: Theme.MODULE_SURVEY_COLOR,
  },
});
