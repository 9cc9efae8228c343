import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { pop } from '../../shell/navigation/headers/backRules';
import { HeaderTextButton } from '../../shell/navigation/headers/HeaderTextButton';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { ScreenProps } from '../../shell/registry';
import { SecondTapShield } from '../../ui/dialogs/SecondTapShield';
import { MyProfileMode } from './MyProfileMode';

function EditProfile({ route }: ScreenProps) {
  const { isPictureOnlyEditable, canEditOnlyPassword } = ApplicationSettingsHelper;
  const canEdit =
    !AppHelper.getAppUser()?.disableProfileEdit() || (isPictureOnlyEditable && canEditOnlyPassword);
  const { mode, isUpdating, onPress } = route.params ?? {};
  // Without a mode, the profile is not there yet.
  if (!canEdit || !mode) return null;
  const { common } = CurrentLanguage.Language;
  return (
    <View>
      <HeaderTextButton
        title={mode === MyProfileMode.EDIT ? common.edit : common.update}
        isDisabled={Boolean(isUpdating)}
        onPress={onPress}
        testID="header-edit-profile"
      />
      {/* The same button saves: a second tap would end the editing. */}
      <SecondTapShield key={mode} />
    </View>
  );
}

export const profileHeader = (props: ScreenProps) =>
  stackHeader({
    text: ({ drawer }) => drawer.profileTitle,
    // A first password has to be chosen before anything else.
    back: props.route.params?.isInitialPasswordReDirect ? null : pop,
    right: EditProfile,
    ...(props.route.params?.isInitialPasswordReDirect && { gestureEnabled: false }),
  })(props);
