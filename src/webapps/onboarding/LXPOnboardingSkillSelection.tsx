import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { containsText } from '../../core/lib/containsText';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import { SVGView } from '../../ui/pictures/SVGView';
import { Touchable } from '../../ui/Touchable';
import { LXPOnboardingAPIHelper, type OnboardingSkill } from './LXPOnboardingAPIHelper';
import { LXPOnboardingSearchableList } from './LXPOnboardingSearchableList';
import { OnboardingStep } from './OnboardingStep';
import { useSkillChoice } from './useSkillChoice';

const STEP = 2;

function SkillChip({ skill, onRemove }: { skill: OnboardingSkill; onRemove: () => void }) {
  return (
    <View style={styles.chip}>
      <AppText type={TextType.XSBOLD} numberOfLines={8} style={styles.name}>
        {skill.skill}
      </AppText>
      <Touchable
        borderLessRipple
        onPress={onRemove}
        accessibilityLabel={`${CurrentLanguage.Language.common.removeText} ${skill.skill}`}
        style={styles.remove}
        testID={`remove-skill-${skill.skillId}`}
      >
        <SVGView source={SvgAssets.close} width={16} height={16} />
      </Touchable>
    </View>
  );
}

/** Second step of a new colleague: the skills to learn. */
export function LXPOnboardingSkillSelection(props: ScreenProps<'LXP_ONBOARDING_SKILL_SELECTION'>) {
  const { navigation, route } = props;
  const { roleId = 0 } = route.params ?? {};
  const { selection, others, hasLoadedAll, retryOthers, hasRemovedAll, add, remove } = useSkillChoice(roleId);
  const [searchText, setSearchText] = useState('');
  const [hasStartedAnew, setStartedAnew] = useState(false);
  useEffect(() => {
    if (hasRemovedAll) setStartedAnew(true);
  }, [hasRemovedAll]);
  const { lxpOnboarding, peopleAnalytics } = CurrentLanguage.Language;
  const isSearched = ({ skill }: OnboardingSkill) => containsText(skill, searchText);
  const isOwnSearch = roleId === 0 || hasStartedAnew;

  const performSearch = (text: string) => {
    setSearchText(text);
    // Try again here: nothing on the page says that the skills are missing, or offers to load them again.
    void retryOthers?.();
  };
  const goSkipOrContinue = (skip: boolean) => {
    const selectedSkills = selection.map(({ skillId }) => skillId);
    const userAction = skip ? '' : JSON.stringify({ roleSelection: STEP, selectedSkills });
    LXPOnboardingAPIHelper.updateStatus({ stepId: STEP, skip, userAction }).catch(() => undefined);
    navigateToScreen(navigation, RouteNames.LXP_ONBOARDING_AVATAR_SELECTION, {
      selectedSkillIds: skip ? [] : selectedSkills,
    });
  };

  return (
    <OnboardingStep
      illustration={ImageAssets.skillSelection}
      title={fillTerms(lxpOnboarding.selectText)}
      description={fillTerms(lxpOnboarding.skillDescription)}
      skipDescription={fillTerms(lxpOnboarding.skipDescription)}
      stepId={STEP}
      navigation={navigation}
      onPress={goSkipOrContinue}
      onBackPress={() => navigation.goBack()}
      isReady={selection.length > 0}
    >
      {selection.length > 0 && (
        <>
          <AppText type={TextType.SSEMIBOLD} numberOfLines={4}>
            {fillTerms(hasStartedAnew ? lxpOnboarding.deSelectSkill : lxpOnboarding.suggestedSkills)}
          </AppText>
          <View style={styles.chips}>
            {selection.map((skill) => (
              <SkillChip key={skill.skillId} skill={skill} onRemove={() => remove(skill)} />
            ))}
          </View>
        </>
      )}
      <AppText type={TextType.SEMIBOLD} numberOfLines={1}>
        {fillTerms(isOwnSearch ? lxpOnboarding.searchSkills : lxpOnboarding.selectMoreSkills)}
      </AppText>
      <LXPOnboardingSearchableList
        searchableData={others.filter(isSearched)}
        // A skill that has been chosen is already shown above the field.
        isAnswered={hasLoadedAll && !selection.some(isSearched)}
        getName={({ skill }) => skill}
        onSelection={add}
        performSearch={performSearch}
        placeholderText={peopleAnalytics.searchPlaceholder}
        testID="idSkillSearchView"
      />
    </OnboardingStep>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  chip: {
    width: '48.5%',
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingStart: 12,
    paddingVertical: 6,
    borderRadius: 4,
    backgroundColor: AppHelper.addAlphaToColor(Theme.PRIMARYCOLOR, 0.12),
  },
  name: { flex: 1, color: Theme.PRIMARYCOLOR },
  remove: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
