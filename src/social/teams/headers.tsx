import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { HeaderTextButton } from '../../shell/navigation/headers/HeaderTextButton';
import { onHeader } from '../../shell/navigation/headers/onHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { ScreenProps } from '../../shell/registry';

function SaveTeam({ route }: ScreenProps) {
  const { isInEditMode, canCreateTeam, isTeamUpdateInProgress, createCallBack } = route.params ?? {};
  const { common } = CurrentLanguage.Language;
  const { SUCCESS, COOLGREYTWO } = CurrentTheme.Theme;
  return (
    <HeaderTextButton
      title={isInEditMode ? common.doneText : common.createText}
      icon={isInEditMode ? undefined : ImageAssets.addWithOutlineSVG}
      tint={canCreateTeam || isInEditMode ? onHeader(SUCCESS) : COOLGREYTWO}
      isDisabled={isTeamUpdateInProgress === true}
      onPress={createCallBack}
      testID="header-save-team"
    />
  );
}

export const teamFormHeader = (props: ScreenProps) =>
  stackHeader({
    text: ({ team }) => (props.route.params?.isInEditMode ? team.editTeam : team.createTeam),
    right: SaveTeam,
  })(props);
