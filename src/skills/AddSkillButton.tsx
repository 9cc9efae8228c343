import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import type { Navigation } from '../core/Navigation';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { SvgAssets } from '../core/theme/SvgAssets';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import { FloatingAppButton } from '../ui/FloatingAppButton';
import { LoadingState } from '../ui/lists/LoadingState';
import { useLoad } from '../ui/lists/useLoad';
import { useRefreshEvents } from '../ui/lists/useRefreshEvents';
import { useIsInFront } from '../ui/useIsInFront';
import { NoAvailabilityPopup, type NoAvailabilityPopupHandle } from './assessments/NoAvailabilityPopup';
import { getExplorableSkills } from './skillRequests';

/** For the list below the button: room after its last skill, which the button would cover. */
export const underAddSkill = { paddingBottom: 72 };

interface AddSkillButtonProps {
  navigation: Navigation;
  /** The route of the list where learners pick skills. */
  list: 'MY_SKILL_ADD_LIST' | 'MY_SKILL_ADD_LIST_V2';
  /** Distance from the bottom of the page, to stay clear of a bar there. */
  bottom?: number;
}

/** Opens the list of skills that the learner can add, or says that there are none. */
export function AddSkillButton({ navigation, list, bottom = 16 }: AddSkillButtonProps) {
  const popup = useRef<NoAvailabilityPopupHandle>(null);
  const explorable = useLoad({ key: ['explorableSkills'], load: getExplorableSkills });
  // A skill that the learner has left can be added again.
  useRefreshEvents(['viewEnrolledSkills', 'refreshSkillList'], explorable.refresh);

  const { data, loadingState } = explorable;
  const isLoading = loadingState === LoadingState.FETCHING;
  const [isAwaited, setAwaited] = useState(false);
  const isInFront = useIsInFront();

  const open = () => {
    // The load failed: the list that opens loads the skills itself.
    if (loadingState === LoadingState.OFFLINE_NOT_AVAILABLE)
      navigateToScreen(navigation, RouteNames[list], {});
    if (!data) return;
    const isNew = ({ isEnrolled, programCategoryId }: (typeof data)[number]) =>
      !isEnrolled && programCategoryId !== 0;
    if (data.some(isNew)) navigateToScreen(navigation, RouteNames[list], { response: data });
    else popup.current?.openPopup();
  };
  const goOn = useEffectEvent(() => {
    setAwaited(false);
    if (isInFront()) open();
  });
  useEffect(() => {
    if (isAwaited && !isLoading) goOn();
  }, [isAwaited, isLoading]);

  const { addNewSkill, noSkillAvailable, viewEnrolledSkills } = CurrentLanguage.Language.mySkills;
  const { PRIMARYCOLOR, WHITE } = CurrentTheme.Theme;
  return (
    <>
      <FloatingAppButton
        fontIcon
        source={ImageAssets.addSVG}
        size={22}
        tintColor={WHITE}
        onPress={() => (isLoading ? setAwaited(true) : open())}
        isBusy={isAwaited}
        accessibilityLabel={fillTerms(addNewSkill)}
        containerStyle={{ bottom }}
        testID="add-skill"
      />
      <NoAvailabilityPopup
        ref={popup}
        renderCloseButton
        textHeading={fillTerms(addNewSkill)}
        svg={SvgAssets.emptyExplorableSkillView}
        textTitle1={fillTerms(noSkillAvailable)}
        buttonTitle={fillTerms(viewEnrolledSkills)}
        buttonAreaStyle={styles.buttonArea}
        buttonContainerStyle={[styles.button, { borderColor: PRIMARYCOLOR }]}
        buttonTextStyle={{ color: PRIMARYCOLOR }}
      />
    </>
  );
}

const styles = AppStyleSheet.create({
  buttonArea: { width: '80%' },
  button: { height: 40, borderWidth: 1, borderRadius: 20, backgroundColor: 'transparent' },
});
