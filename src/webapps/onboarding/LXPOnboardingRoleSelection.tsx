import { useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import { useHiddenRetry } from '../../ui/lists/useHiddenRetry';
import { useLoad } from '../../ui/lists/useLoad';
import { SVGView } from '../../ui/pictures/SVGView';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import { usePageWidth } from '../../ui/usePageWidth';
import { LXPOnboardingAPIHelper, type OnboardingRole } from './LXPOnboardingAPIHelper';
import { LXPOnboardingSearchableList, type SearchableListHandle } from './LXPOnboardingSearchableList';
import { OnboardingStep } from './OnboardingStep';

const STEP = 1;
const MAX_TILES = 9;

interface RoleTileProps {
  role: OnboardingRole;
  isSelected: boolean;
  onPress: () => void;
}

function RoleTile({ role, isSelected, onPress }: RoleTileProps) {
  const width = usePageWidth();
  const { BLACK, PRIMARYCOLOR, WHITE } = CurrentTheme.Theme;
  return (
    <Touchable
      onPress={onPress}
      accessibilityRole="radio"
      aria-checked={isSelected}
      accessibilityLabel={role.role}
      style={[
        styles.tile,
        { width: width / (textScale() > 1.4 ? 2.4 : 3.7) - 1 },
        { backgroundColor: isSelected ? AppHelper.addAlphaToColor(PRIMARYCOLOR, 0.15) : WHITE },
      ]}
      testID={`role-${role.id}`}
    >
      <SVGView source={role.icon} stroke={BLACK} width={40} height={40} />
      <AppText type={TextType.SNORMAL} numberOfLines={4} style={styles.name}>
        {role.role}
      </AppText>
      {isSelected && (
        <SVGView
          source={SvgAssets.checkBoxCircleFilled}
          width={18}
          height={18}
          containerStyle={styles.mark}
        />
      )}
    </Touchable>
  );
}

/** First step of a new colleague: the role, for which skills are suggested next. */
export function LXPOnboardingRoleSelection({ navigation }: ScreenProps<'LXP_ONBOARDING_ROLE_SELECTION'>) {
  const { firstName, userId } = AppHelper.getAppUser();
  const suggestions = useLoad({
    key: ['onboardingRoles', userId],
    load: LXPOnboardingAPIHelper.fetchSuggestedRoles,
  });
  useHiddenRetry(suggestions);
  const suggested = suggestions.data ?? [];
  const [choice, setChoice] = useState<{ role: OnboardingRole; isSearched: boolean } | null>(null);
  const [found, setFound] = useState<OnboardingRole[]>([]);
  const [isAnswered, setAnswered] = useState(false);
  const searchList = useRef<SearchableListHandle>(null);
  const latestSearch = useRef(0);
  const { lxpOnboarding } = CurrentLanguage.Language;

  const performSearch = async (text: string) => {
    latestSearch.current += 1;
    const search = latestSearch.current;
    setAnswered(false);
    if (text === '') {
      setFound([]);
      setChoice((held) => (held?.isSearched ? null : held));
      return;
    }
    // If the search fails, the roles that were found before stay.
    const roles = await LXPOnboardingAPIHelper.searchRoles(text).catch(() => null);
    if (!roles || search !== latestSearch.current) return;
    setFound(roles);
    setAnswered(true);
  };
  const onRoleSelection = (role: OnboardingRole) => {
    const isSelected = !choice?.isSearched && choice?.role.id === role.id;
    searchList.current?.updateSearchView();
    setChoice(isSelected ? null : { role, isSearched: false });
  };

  const goSkipOrContinue = (skip: boolean) => {
    const roleId = skip || !choice ? 0 : choice.role.id;
    const userAction = skip ? '' : JSON.stringify({ roleSelection: STEP, selectedRole: roleId });
    LXPOnboardingAPIHelper.updateStatus({ stepId: STEP, skip, userAction }).catch(() => undefined);
    navigateToScreen(navigation, RouteNames.LXP_ONBOARDING_SKILL_SELECTION, { roleId });
  };

  const hasSuggestions = suggested.length > 0;
  return (
    <OnboardingStep
      illustration={ImageAssets.roleSelection}
      title={fillTerms(lxpOnboarding.greeting, { firstName })}
      titleBrief={lxpOnboarding.tellAboutRole}
      description={lxpOnboarding.roleDescription}
      skipDescription={fillTerms(lxpOnboarding.skipDescription)}
      stepId={STEP}
      navigation={navigation}
      onPress={goSkipOrContinue}
      isReady={choice !== null}
    >
      {hasSuggestions && (
        <>
          <AppText type={TextType.SSEMIBOLD} numberOfLines={4}>
            {lxpOnboarding.suggestedRoles}
          </AppText>
          <View style={styles.tiles} accessibilityRole="radiogroup">
            {suggested.slice(0, MAX_TILES).map((role) => (
              <RoleTile
                key={role.id}
                role={role}
                isSelected={!choice?.isSearched && choice?.role.id === role.id}
                onPress={() => onRoleSelection(role)}
              />
            ))}
          </View>
        </>
      )}
      <AppText type={TextType.SSEMIBOLD} numberOfLines={2}>
        {hasSuggestions ? lxpOnboarding.notAbleToFindRole : lxpOnboarding.searchForYourRole}
      </AppText>
      <LXPOnboardingSearchableList
        ref={searchList}
        searchableData={found}
        isAnswered={isAnswered}
        getName={({ role }) => role}
        onSelection={(role) => setChoice({ role, isSearched: true })}
        performSearch={(text) => void performSearch(text)}
        placeholderText={lxpOnboarding.searchRole}
        testID="idRoleSearchView"
      />
    </OnboardingStep>
  );
}

const styles = AppStyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 12 },
  tile: {
    minHeight: 115,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 6,
    borderWidth: 0.5,
    borderRadius: 16,
    borderColor: CurrentTheme.Theme.BLACK1,
  },
  name: { textAlign: 'center' },
  mark: { position: 'absolute', top: 8, end: 8 },
});
