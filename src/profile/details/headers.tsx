import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { pop } from '../../shell/navigation/headers/backRules';
import { HeaderTextButton } from '../../shell/navigation/headers/HeaderTextButton';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { ScreenProps } from '../../shell/registry';
import { DoubleTapShield } from '../../ui/dialogs/DoubleTapShield';
import { MyProfileMode } from './MyProfileMode';

function EditProfile({ route }: ScreenProps) {
  const { isPictureOnlyEditable, canEditOnlyPassword } = ApplicationSettingsHelper;
  const canEdit =
    !AppHelper.getAppUser()?.disableProfileEdit() || (isPictureOnlyEditable && canEditOnlyPassword);
  const { mode, isUpdating, onPress } = route.params ?? {};
  // `mode` is only set once the profile has loaded.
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
      {/* A press turns "Edit" into "Update". The shield stops a double tap from saving at once. */}
      <DoubleTapShield key={mode} />
    </View>
  );
}

export const profileHeader = (props: ScreenProps) =>
  stackHeader({
    text: ({ drawer }) => drawer.profileTitle,
    // Learners have to choose a first password before they can leave.
    back: props.route.params?.isInitialPasswordReDirect ? null : pop,
    right: EditProfile,
    ...(props.route.params?.isInitialPasswordReDirect && { gestureEnabled: false }),
  })(props);
