import { useState } from 'react';
import { View } from 'react-native';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { containsText } from '../../core/lib/containsText';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { isOverActivity } from '../../shell/navigation/openActivities';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';
import { usePageInsets } from '../../ui/bottomPadding';
import { LoadingMask } from '../../ui/LoadingMask';
import type { AddListProps } from './MySkillAddListView';
import { addSkills } from './requests';
import { SkillGrid } from './SkillGrid';
import { useSkillsToAdd } from './useSkillsToAdd';

/** The second step of adding skills: shows the skills picked in the first one, to be confirmed. */
export function ChosenSkills({ navigation, route, searchText }: AddListProps) {
  const { selectedSkills = [], removeUnselectedSkills } = route.params ?? {};
  const { skills, hasAny } = useSkillsToAdd({ isSecondStep: true });
  const [pickedIds, setPickedIds] = useState(selectedSkills);
  const [isSending, setSending] = useState(false);
  const insets = usePageInsets();
  const chosen = pickedIds.flatMap((id) => skills.filter(({ skillId }) => skillId === id));
  const ids = chosen.map(({ skillId }) => skillId);

  const drop = (skillId: number) => {
    setPickedIds(ids.filter((id) => id !== skillId));
    removeUnselectedSkills?.(skillId);
    if (ids.length === 1) navigation.goBack();
  };
  const confirm = async () => {
    setSending(true);
    const isConfirmed = await addSkills(ids).catch(() => false);
    // This also reloads the list of the first step.
    const isAnyLeft = hasAny(ids).catch(() => true);
    // A refusal may mean that an earlier try succeeded but its reply got lost.
    const isAdded = isConfirmed || !(await isAnyLeft);
    if (isAdded) fireRefreshEvents('addedSkills');
    setSending(false);
    if (!isAdded) showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);
    else if (navigation.isFocused() && !isOverActivity()) navigateToScreen(navigation, RouteNames.HOME_VIEW);
    // Close this screen and the first step, which is right below it.
    else closeOwnScreen(navigation, 2);
  };

  const { confirm: title } = CurrentLanguage.Language.common;
  return (
    <View style={[CommonStyles.flex, CommonStyles.bgColor, { paddingBottom: insets.bottom }]}>
      <View style={CommonStyles.flex}>
        {isSending ? (
          <LoadingMask text={title} />
        ) : (
          <SkillGrid
            skills={chosen.filter(({ name }) => containsText(name, searchText))}
            selectedIds={ids}
            toggleSelection={drop}
            navigation={navigation}
            hasDetails={route.name === RouteNames.MY_SKILL_ADD_LIST}
          />
        )}
      </View>
      <AppButton
        buttonNeutral
        title={title}
        textType={TextType.BOLD}
        disabled={isSending || ids.length === 0}
        onPress={() => void confirm()}
        containerStyle={styles.button}
        testID="add-skills-confirm"
      />
    </View>
  );
}

const styles = AppStyleSheet.create({ button: { width: '100%', height: 48, borderRadius: 0 } });
