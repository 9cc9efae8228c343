import { useRef } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { Navigation } from '../../../core/Navigation';
import { showAlert } from '../../../core/notices';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { showFailure } from '../../../core/showFailure';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { BuzzPostItem } from '../../../models/buzz/BuzzPostItem';
import { openOverOwnScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { AppDropdown } from '../../../ui/AppDropdown';
import { AppText, TextType } from '../../../ui/AppText';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import { type Audience, chooseShareType } from './audience';
import type { EditorParams, EditorStart } from './loadEditor';

interface AudiencePickerProps {
  audience: Audience;
  onChange: (audience: Audience) => void;
  shareTypes: { id: number; label: string }[];
  lists: Pick<EditorStart, 'skillDetails' | 'programDetails' | 'teamsDetails'>;
  params: EditorParams;
  navigation: Navigation;
}

interface ChoiceProps {
  text: string;
  onPress: () => void;
  testID: string;
}

const Choice = ({ text, onPress, testID }: ChoiceProps) => (
  <Touchable onPress={onPress} aria-haspopup="listbox" style={styles.choice} testID={testID}>
    <AppText type={TextType.SSEMIBOLD} numberOfLines={1} style={styles.text}>
      {text}
    </AppText>
    <AppImage
      fontIcon
      renderOnlyIcon
      source={ImageAssets.downArrowSVG}
      size={14}
      tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
    />
  </Touchable>
);

const { SPECIFIC, SPECIFIC_AUDIENCE, SPECIFIC_CONTEXT, SPECIFIC_PROGRAM, SPECIFIC_TEAM } =
  BuzzPostItem.ShareTypes;

const programLevelFilter = (programId: number) => ({
  programLevelFilterInfo: { userIdsToExclude: [AppHelper.getAppUser().userId], programId },
});

/** The list to choose this kind of audience from, with its texts; null if there is nothing to choose. */
function targetsOf({ lists, params, audience }: AudiencePickerProps) {
  const { buzz, program, skills } = CurrentLanguage.Language;
  const { skillDetails, programDetails, teamsDetails } = lists;
  switch (audience.shareType) {
    case SPECIFIC_CONTEXT:
      return params.hideSkillDropDown
        ? null
        : {
            items: skillDetails.map(({ skillId, name }) => ({ id: skillId, display: name })),
            title: buzz.selectSkill,
            placeholder: skills.selectASkill,
            nothing: buzz.alert.youAreNotEnrolledInAnySkill,
          };
    case SPECIFIC_TEAM:
      return params.hideTeamDropDown
        ? null
        : {
            items: teamsDetails.map(({ teamId, teamName }) => ({ id: teamId, display: teamName })),
            title: buzz.selectTeamText,
            placeholder: buzz.selectTeamText,
            nothing: buzz.alert.youAreNotMemberOfTeamText,
          };
    case SPECIFIC_AUDIENCE:
    case SPECIFIC_PROGRAM:
      return {
        items: programDetails.map(({ programId, programName }) => ({ id: programId, display: programName })),
        title: program.selectAProgram,
        placeholder: program.selectAProgram,
        nothing: program.selectAProgram,
      };
    default:
      return null;
  }
}

/** Where authors choose whom a post is for: first the kind of audience, then which one, or single people. */
export function AudiencePicker(props: AudiencePickerProps) {
  const { audience, onChange, shareTypes, params, navigation } = props;
  const { shareType, contextId, audiences } = audience;
  const kinds = useRef<ModalBoxHandle>(null);
  const list = useRef<ModalBoxHandle>(null);
  const { buzz, common } = CurrentLanguage.Language;
  const targets = targetsOf(props);

  const openTargets = () => {
    if (targets?.items.length) list.current?.open();
    else if (PlatformHelper.isiOS()) showAlert({ message: fillTerms(targets?.nothing) });
    else showFailure(fillTerms(targets?.nothing));
  };
  const navigateToUserSelection = () =>
    openOverOwnScreen(navigation, RouteNames.USER_SELECTION_LIST, {
      multiUserSelection: true,
      selectedUsers: [...audiences],
      restrictToMyUsers: params.restrictToMyUsers,
      maxCountForUserSelection: ApplicationSettingsHelper.maximumCountForBuzzPostUserSelection,
      customUsersList: contextId ? { apiParams: programLevelFilter(contextId) } : {},
      getSelectedUsers: (userIds, userList) => {
        userList.goBack();
        onChange({ ...audience, audiences: userIds });
      },
    });

  const isForPeople =
    (shareType === SPECIFIC && !params.hideSpecificUsersDropDown) ||
    (shareType === SPECIFIC_AUDIENCE && contextId !== 0);
  return (
    <View style={styles.area}>
      <AppText type={TextType.SNORMAL} style={styles.label}>
        {buzz.postingOnText}
      </AppText>
      <Choice
        text={shareTypes.find(({ id }) => id === shareType)?.label ?? buzz.selectShareType}
        onPress={() => kinds.current?.open()}
        testID="post-share-type"
      />
      {targets && (
        <Choice
          text={targets.items.find(({ id }) => id === contextId)?.display ?? fillTerms(targets.placeholder)}
          onPress={openTargets}
          testID="post-target"
        />
      )}
      {isForPeople && (
        <Choice
          text={audiences.length ? `${audiences.length} ${common.selectedText}` : buzz.specificUsers}
          onPress={navigateToUserSelection}
          testID="post-people"
        />
      )}
      <AppDropdown
        modalRef={kinds}
        title={buzz.selectShareType}
        data={shareTypes}
        displayValueKey="label"
        activeId={shareType}
        backdropColor={CurrentTheme.Theme.BLACK}
        onItemSelect={({ id }) => {
          kinds.current?.close();
          if (id === shareType) return;
          onChange(chooseShareType(id, Number(params.buzzCreatePreReq?.contextId) || 0));
        }}
      />
      <AppDropdown
        modalRef={list}
        title={fillTerms(targets?.title)}
        data={targets?.items ?? []}
        activeId={contextId}
        backdropColor={CurrentTheme.Theme.BLACK}
        onItemSelect={({ id }) => {
          list.current?.close();
          onChange({ shareType, contextId: id, audiences: [] });
        }}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  area: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  label: { color: Theme.TEXTCOLORTWO },
  choice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    maxWidth: '100%',
    minHeight: 36,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 18,
    borderColor: Theme.PRIMARYCOLOR,
  },
  text: { flexShrink: 1, color: Theme.PRIMARYCOLOR },
});
