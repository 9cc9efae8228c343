import { memo, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { logFailure } from '../../models/logFailure';
import { LearnerModule } from '../../models/module/LearnerModule';
import type { Module } from '../../models/module/Module';
import { RecommendedModulesHelper } from '../../models/recommendations/RecommendedModulesHelper';
import { ViewSource } from '../../models/recommendations/ViewSource';
import { loadable } from '../../shell/loadable';
import { navigateToModuleDetailsView } from '../../shell/navigation/NavigationHelper';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { Touchable } from '../../ui/Touchable';
import { usePageWidth } from '../../ui/usePageWidth';
import { canEnrollDirectly } from '../enrolmentRequests';
import { CardSkillTag } from './CardSkillTag';
import { gridCardHeight, gridCardWidth, stripCardHeight } from './cardSizes';
import { cardStyles } from './cardStyles';
import { EnrollButton } from './EnrollButton';
import { getEnrolmentLabel, getSkillLabel } from './moduleCardTexts';
import { openModule } from './openModule';
import { RankNumber } from './RankNumber';
import { loadPurchase, useCardEnrolment } from './useCardEnrolment';

const ModulePurchase = loadable(loadPurchase, { isQuiet: true });

export interface ExploreModuleItemViewProps {
  /** The card changes this object: a tap sets `recommended`, and enrolling sets the enrolment. */
  moduleData: Module;
  navigation: Navigation;
  /** Whether the card is in a strip, sized by `containerStyle`. In a grid, its size depends on the window. */
  scrollTypeHorizontal?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  canShowSkillName?: boolean;
  /** In a grid, names the activity that a search has found. */
  canShowActivityName?: boolean;
  showEnrollButton?: boolean;
  /** Whether the card is in a list of recommendations: then clicks are logged with `category`. */
  recommended?: boolean;
  category?: string;
  isFromAddSkill?: boolean;
  isJourneyMode?: boolean;
  isFromSearch?: boolean;
  onModuleItemClicked?: () => void;
  onModuleItemClose?: () => void;
  updateModuleEnrollmentStatus?: (moduleId: number) => void;
  isNavigationAllowed?: boolean;
  canShowEnrolledLabel?: boolean;
  isSelectionEnabled?: boolean;
  defaultSelection?: boolean;
  onPressSelectTag?: () => void;
  /** The parent keeps the selection, so a press alone doesn't change the tag. */
  canEdit?: boolean;
  canShowRankingNumber?: boolean;
  index?: number;
}

function PriceTag({ module }: { module: Module }) {
  const wallet = ApplicationSettingsHelper.getLearningWalletConfig;
  const currencyImage = wallet.currencyConfiguration?.currencyImage;
  return (
    <AppTag
      text={module.getModulePriceText(wallet)}
      textType={TextType.XSBOLD}
      textStyle={styles.priceText}
      customIcon={
        currencyImage && !module.isFree ? (
          <CachedImage source={{ uri: currencyImage }} style={styles.coin} />
        ) : null
      }
      ctrStyle={[cardStyles.tag, styles.price]}
    />
  );
}

function SelectionTag(props: ExploreModuleItemViewProps) {
  const { defaultSelection = false, onPressSelectTag, canEdit } = props;
  const [isSelected, setSelected] = useState(defaultSelection);
  const press = () => {
    onPressSelectTag?.();
    if (!canEdit) setSelected(!isSelected);
  };
  const { select, unselect } = CurrentLanguage.Language.common;
  const text = isSelected ? unselect : select;
  return (
    <AppTag
      disabled={false}
      onPress={press}
      text={text}
      accessibilityLabel={`${text}: ${props.moduleData.name}`}
      textStyle={isSelected ? styles.selectedText : styles.selectText}
      ctrStyle={[styles.select, isSelected && styles.selected]}
    />
  );
}

function VersionTag({ module }: { module: Module }) {
  const hasVersion = module.isSelfPaced() && module.isVersionEnabled();
  return (
    <View style={cardStyles.version}>
      {hasVersion && (
        <AppTag
          text={`${CurrentLanguage.Language.module.version} ${module.versionNumber}.0`}
          textType={TextType.XXSNORMAL}
          textStyle={styles.versionText}
          ctrStyle={styles.versionTag}
        />
      )}
    </View>
  );
}

const ModuleKind = ({ module }: { module: Module }) => (
  <View style={styles.kind}>
    {module.moduleTypeImageUrl ? (
      <CachedImage source={{ uri: module.getSelfPacedModuleImage(module) }} style={styles.logo} />
    ) : (
      <AppText type={TextType.SBOLD} numberOfLines={1} style={styles.kindText}>
        {module.getModuleTypeName()}
      </AppText>
    )}
  </View>
);

function useCardBox(props: ExploreModuleItemViewProps, hasActivityLine: boolean): StyleProp<ViewStyle> {
  const width = usePageWidth();
  const { scrollTypeHorizontal = true, canShowSkillName = false, containerStyle } = props;
  const height = stripCardHeight(containerStyle);
  return [
    cardStyles.card,
    scrollTypeHorizontal
      ? styles.inStrip
      : { width: gridCardWidth(width), height: gridCardHeight(hasActivityLine, canShowSkillName) },
    containerStyle,
    height !== undefined && { height },
  ];
}

/** A module as a card, in strips, grids and pickers. */
export const ExploreModuleItemView = memo(function ExploreModuleItemView(props: ExploreModuleItemViewProps) {
  const {
    moduleData,
    navigation,
    recommended,
    scrollTypeHorizontal = true,
    isNavigationAllowed = true,
  } = props;
  const { canShowSkillName, canShowEnrolledLabel = true, updateModuleEnrollmentStatus } = props;
  const hasActivityLine = Boolean(props.canShowActivityName) && !AppHelper.isGaskel();
  const box = useCardBox(props, hasActivityLine);
  const enrolment = useCardEnrolment(moduleData, navigation);
  const { enrollStatus, purchase } = enrolment;
  const label = canShowEnrolledLabel ? getEnrolmentLabel(moduleData) : '';
  const { explore } = CurrentLanguage.Language;

  const navigateToModuleDetails = () => {
    if (recommended) {
      RecommendedModulesHelper.logEvent({
        action: 'clicked',
        viewSource: ViewSource.RECOMMENDED,
        itemType: 'module',
        itemId: moduleData.moduleId,
        category: props.category ?? '',
      }).catch((failure) => logFailure('Module card', failure));
    }
    props.onModuleItemClicked?.();
    Object.assign(moduleData, {
      recommended: Boolean(recommended),
      recommendationCategory: props.category,
    });
    navigateToModuleDetailsView({
      moduleData,
      navigationProps: navigation,
      onModuleItemClose: props.onModuleItemClose,
      isFromAddSkill: props.isFromAddSkill,
      isJourneyMode: props.isJourneyMode,
      isFromSearch: props.isFromSearch,
      navigationCallBackFn: (moduleId) => updateModuleEnrollmentStatus?.(moduleId),
    });
  };

  const isEnrolled = enrollStatus === LearnerModule.EnrollmentStatus.COMPLETED;
  const pressEnroll = () => {
    if (isEnrolled) openModule(moduleData, navigation);
    else if (canEnrollDirectly(moduleData.moduleType)) enrolment.pressEnroll();
    else navigateToModuleDetails();
  };
  const { name: skill, others } = getSkillLabel(moduleData);

  return (
    <View style={box}>
      <Touchable
        rippleInForeground
        onPress={navigateToModuleDetails}
        disabled={!isNavigationAllowed}
        style={cardStyles.press}
      >
        <View style={[cardStyles.picture, cardStyles.cover]}>
          <AppAnimatedImage
            uri={moduleData.moduleImageUrl}
            thumbnail={ImageAssets.placeholderImage}
            pictureStyles={cardStyles.image}
            containerStyle={StyleSheet.absoluteFill}
          />
          {label !== '' && (
            <AppTag
              text={label}
              ctrStyle={[cardStyles.tag, cardStyles.atStart, moduleData.isComplete && styles.completed]}
            />
          )}
          {ApplicationSettingsHelper.hasLearningWallet && <PriceTag module={moduleData} />}
        </View>
        <View style={[cardStyles.texts, styles.details, !scrollTypeHorizontal && styles.gridDetails]}>
          <AppText type={TextType.SEMIBOLD} numberOfLines={2} lineHeight={18} style={cardStyles.name}>
            {moduleData.name}
          </AppText>
          {canShowSkillName && <CardSkillTag name={skill} others={others} />}
          {!scrollTypeHorizontal && hasActivityLine && moduleData.matchedActivityName !== '' && (
            <AppText type={TextType.SBOLD} numberOfLines={2} style={styles.activity}>
              {explore.activityText}
              <AppText type={TextType.SNORMAL}>{moduleData.matchedActivityName}</AppText>
            </AppText>
          )}
          {ApplicationSettingsHelper.isVersionEnabled && recommended && <VersionTag module={moduleData} />}
          <ModuleKind module={moduleData} />
        </View>
      </Touchable>
      {props.showEnrollButton && (
        <EnrollButton
          enrollStatus={enrollStatus}
          partnerId={moduleData.moocPartnerId}
          moduleData={moduleData}
          clickMethod={pressEnroll}
          containerStyle={[styles.enroll, isEnrolled && styles.inverted]}
          textStyle={isEnrolled ? styles.invertedText : undefined}
        />
      )}
      {purchase.isNeeded && (
        <ModulePurchase
          forwardedRef={purchase.ref}
          module={moduleData}
          navigation={navigation}
          onBuy={enrolment.buy}
        />
      )}
      {props.isSelectionEnabled && <SelectionTag {...props} />}
      {props.canShowRankingNumber && <RankNumber index={props.index ?? 0} />}
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  inStrip: { width: 197 },
  completed: { backgroundColor: Theme.SUCCESS },
  price: { top: 8, end: 8, backgroundColor: Theme.WHITE },
  priceText: { color: Theme.TEXTCOLOR },
  coin: { width: 14, height: 14 },
  details: { paddingHorizontal: 10, paddingTop: 14 },
  gridDetails: { paddingHorizontal: 12 },
  activity: { marginTop: 6, color: Theme.TEXTCOLORTWO },
  versionTag: { height: 18, paddingVertical: 0, paddingHorizontal: 6, backgroundColor: Theme.GREY9 },
  versionText: { color: Theme.GREY3 },
  kind: { minHeight: 32, marginTop: 4, justifyContent: 'center', alignItems: 'center' },
  kindText: { color: Theme.TEXTCOLORTWO },
  logo: { width: '60%', height: 22, resizeMode: 'contain' },
  enroll: { height: 36, marginHorizontal: 10, marginBottom: 10, paddingHorizontal: 8 },
  inverted: { backgroundColor: Theme.WHITE, borderWidth: 1, borderColor: Theme.SUCCESS, shadowOpacity: 0 },
  invertedText: { color: Theme.SUCCESS },
  select: {
    position: 'absolute',
    top: 8,
    start: 8,
    backgroundColor: Theme.WHITE,
    borderWidth: 1,
    borderColor: Theme.PRIMARYCOLOR,
  },
  selected: { backgroundColor: Theme.PRIMARYCOLOR },
  selectText: { color: Theme.PRIMARYCOLOR },
  selectedText: { color: Theme.WHITE },
});
