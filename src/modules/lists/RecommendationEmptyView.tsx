import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { type SvgAsset, SvgAssets } from '../../core/theme/SvgAssets';
import { RecommendationCategories as Ids } from '../../models/recommendations/RecommendationCategories';
import { RecommendedModulesHelper } from '../../models/recommendations/RecommendedModulesHelper';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppTextInput } from '../../ui/AppTextInput';
import { AppImage } from '../../ui/pictures/AppImage';
import { LazySVGView } from '../../ui/pictures/LazySVGView';

function navigateToAddSkill(navigation: Navigation) {
  if (ApplicationSettingsHelper.isNewSkillWidgetEnable) {
    navigateToScreen(navigation, RouteNames.MY_SKILL_ADD_LIST);
    return;
  }
  const onGoBack = () => {};
  navigateToScreen(navigation, RouteNames.SKILL_EXPLORE_VIEW, {
    isNotSetAlreadySelectedSkill: true,
    onGoBack,
  });
}

const navigateToTakeAssessment = (navigation: Navigation) =>
  navigateToScreen(navigation, RouteNames.MAXED_SINGLE_WIDGET_VIEW, {
    key: MaxedSingleWidgetViewKeys.MY_SKILL_WIDGET,
  });

const ActionButton = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <AppButton
    buttonNeutral
    title={fillTerms(title)}
    textType={TextType.BOLD}
    onPress={onPress}
    containerStyle={styles.button}
  />
);

/** Lets the learner search for something new, which later leads to recommendations. */
function SearchBox({ navigation }: { navigation: Navigation }) {
  const [searchText, setSearchText] = useState('');
  const search = () => {
    if (searchText.trim() === '') return;
    navigateToScreen(navigation, RouteNames.SEARCH_VIEW, { searchText });
    setSearchText('');
  };
  const placeholder = fillTerms(CurrentLanguage.Language.common.inputPlaceholderSearch);
  return (
    <View style={styles.search}>
      <AppTextInput
        value={searchText}
        onChangeText={setSearchText}
        onSubmitEditing={search}
        returnKeyType="search"
        autoCorrect={false}
        placeholder={placeholder}
        placeholderTextColor="rgba(0,0,0,0.4)"
        accessibilityLabel={placeholder}
        style={styles.input}
      />
      <AppImage
        fontIcon
        source={ImageAssets.searchSVG}
        size={20}
        tintColor="rgba(0,0,0,0.65)"
        onPress={search}
        touchBounds={{ top: 12, bottom: 12, left: 12, right: 12 }}
        accessibilityLabel={placeholder}
      />
    </View>
  );
}

interface MessageProps {
  icon: ReactNode;
  title?: string;
  description?: string | null;
  children?: ReactNode;
}

const Message = ({ icon, title, description, children }: MessageProps) => (
  <View style={styles.message}>
    {icon}
    {title ? (
      <AppText type={TextType.SEMIBOLD} style={styles.title}>
        {title}
      </AppText>
    ) : null}
    {description ? (
      <AppText type={TextType.SNORMAL} style={styles.description}>
        {description}
      </AppText>
    ) : null}
    {children}
  </View>
);

const smallPicture = (source: SvgAsset) => <LazySVGView source={source} width={40} height={40} />;

/** Says that there are no recommendations now. The learner may get some by adding skills. */
export function NoRecommendationView({ navigation }: { navigation: Navigation }) {
  const { recommendation, mySkills } = CurrentLanguage.Language;
  return (
    <Message
      icon={smallPicture(SvgAssets.emptyRecommendation)}
      title={recommendation.noResultFound}
      description={recommendation.noRecommendationAvailableNow}
    >
      {ApplicationSettingsHelper.isLXPGrowthEnabled && (
        <ActionButton title={mySkills.addSkills} onPress={() => navigateToAddSkill(navigation)} />
      )}
    </Message>
  );
}

interface EmptyViewProps {
  categoryId: number;
  isSkillAssessmentTaken: boolean;
  navigation: Navigation;
}

/** Says why a category has no recommendations, and what the learner can do about it. */
export function RecommendationEmptyView({ categoryId, isSkillAssessmentTaken, navigation }: EmptyViewProps) {
  const { recommendation, recommendedModules } = CurrentLanguage.Language;
  if (categoryId === Ids.BASED_ON_YOUR_SKILL_GAP) {
    if (isSkillAssessmentTaken) return <NoRecommendationView navigation={navigation} />;
    return (
      <Message
        icon={<AppImage renderOnlyIcon source={ImageAssets.lock} pictureStyles={styles.lock} />}
        title={fillTerms(recommendation.unlockSection)}
      >
        <ActionButton
          title={recommendation.takeSkillAssessment}
          onPress={() => navigateToTakeAssessment(navigation)}
        />
      </Message>
    );
  }
  const { image, title, description } = RecommendedModulesHelper.getEmptyMessageCategory(categoryId);
  if (categoryId === Ids.BASED_ON_UDF) return <Message icon={smallPicture(SvgAssets[image])} title={title} />;

  const hasNoAction = categoryId === Ids.BASED_ON_YOUR_LIKES || categoryId === Ids.BASED_ON_MANAGER_LIKES;
  const isSearch = categoryId === Ids.BASED_ON_YOUR_SEARCH && Boolean(description);
  const action = isSearch ? (
    <SearchBox navigation={navigation} />
  ) : (
    <ActionButton title={recommendedModules.addSkills} onPress={() => navigateToAddSkill(navigation)} />
  );
  return (
    <Message
      icon={
        <LazySVGView
          source={SvgAssets[image]}
          width={120}
          height={139}
          fill={CurrentTheme.Theme.AUDIO_SEEK_BAR_COLOR}
        />
      }
      title={title}
      description={description}
    >
      {!hasNoAction && action}
    </Message>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  message: { minHeight: 150, alignItems: 'center', justifyContent: 'center', padding: 16, gap: 6 },
  title: { textAlign: 'center', color: Theme.TEXTCOLOR },
  description: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
  lock: { width: 56, height: 56, resizeMode: 'contain' },
  button: { minWidth: 150, marginTop: 8 },
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    width: '100%',
    maxWidth: 360,
    height: 42,
    marginTop: 8,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: Theme.BORDER,
    borderRadius: 21,
    backgroundColor: Theme.WHITE,
  },
  input: { flex: 1, height: '100%', color: Theme.TEXTCOLOR },
});
