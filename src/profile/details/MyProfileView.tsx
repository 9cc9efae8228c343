import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useDispatch } from 'react-redux';
import { AppHelper } from '../../core/AppHelper';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailureBriefly } from '../../core/showFailure';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import {
  AttachmentPickerSheet,
  type AttachmentPickerSheetHandle,
} from '../../media/pickers/AttachmentPickerSheet';
import { changeOwnUser } from '../../models/user/changeOwnUser';
import type { PickedFile } from '../../platform/pickers';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { proceedLogout } from '../../shell/session/proceedLogout';
import { AppText, TextType } from '../../ui/AppText';
import { AppView, AppViewTypes } from '../../ui/AppView';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BoxesStay } from '../../ui/dialogs/BoxesStay';
import { FormScroll, type ScrollHandle } from '../../ui/FormScroll';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern, LoadFailureView } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { AppImage } from '../../ui/pictures/AppImage';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { Touchable } from '../../ui/Touchable';
import { useBackPress } from '../../ui/useBackPress';
import { FaceCheckRow } from '../faceCheck/FaceCheckRow';
import { type InputConfig, InputType } from './InputType';
import { MyProfileInput } from './MyProfileInput';
import { getOwnProfile } from './ownProfile';
import { PasswordChangeView } from './PasswordChangeView';
import { canEditInputField, canEditProfilePicture, type ProfileRecord } from './profileForm';
import { signOutAfterPasswordChange } from './signOutAfterPasswordChange';
import { useProfileForm } from './useProfileForm';

type ProfileScreen = ScreenProps<'MY_PROFILE_VIEW'>;

const ROW_HEIGHT = 71;
/** Gives the password sheet time to close before the learner is signed out, in milliseconds. */
const SIGN_OUT_PAUSE = 500;
const NAMES = ['firstName', 'lastName'];

function dataUrlOf({ fileName, uri, base64 }: PickedFile): string | null {
  if (!base64) return null;
  return `data:image/${SimpleFileHelper.getFileExtensionFromFileUrl(fileName || uri)};base64,${base64}`;
}

interface ProfileFormProps extends ProfileScreen {
  profile: ProfileRecord;
  /** The learner has to choose a new password before anything else. */
  isForced: boolean;
  onSaved: () => void;
}

function ProfileForm({ profile, isForced, navigation, route, onSaved }: ProfileFormProps) {
  const scroll = useRef<ScrollHandle>(null);
  const passwordSheet = useRef<ModalBoxHandle>(null);
  const pictureSheet = useRef<AttachmentPickerSheetHandle>(null);
  const signOutTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const dispatch = useDispatch();
  const scrollTo = (index: number) => scroll.current?.scrollTo({ y: ROW_HEIGHT * index, animated: true });
  const form = useProfileForm({ profile, navigation, onMissing: scrollTo, onSaved });
  const { rows, isEditing } = form;
  const user = AppHelper.getAppUser();
  const { common, profile: texts } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;

  useEffect(() => {
    if (isForced) passwordSheet.current?.open();
    return () => clearTimeout(signOutTimer.current);
  }, [isForced]);

  const onPasswordChange = (password: string) => {
    passwordSheet.current?.close();
    user.setPassword(password);
    void StorageHelper.setItem(`${StorageHelper.keys.keyPassword}${user.userId}`, true);
    signOutTimer.current = setTimeout(
      () => void signOutAfterPasswordChange(navigation, dispatch),
      SIGN_OUT_PAUSE,
    );
  };

  const takePicture = (picked: PickedFile) => {
    const picture = dataUrlOf(picked);
    if (picture) form.setPicture(picture);
    else showFailureBriefly(texts.alert.cannotLoadImage);
  };

  const openPersonalData = () => {
    const { userName, firstName, lastName, userImage, email, mobileNumber } = profile;
    navigateToScreen(navigation, RouteNames.MY_PROFILE_INFO_WEB_VIEW, {
      profileData: { userName, firstName, lastName, userImage, email, mobileNumber },
    });
  };

  const drawRow = (config: InputConfig) => {
    const index = rows.indexOf(config);
    if (config.hidden) return null;
    return (
      <View key={config.id} style={NAMES.includes(String(config.id)) && styles.half}>
        <MyProfileInput
          config={config}
          index={index}
          nextInput={rows[index + 1]?.type ?? null}
          isDisabled={config.disabled}
          editState={isEditing && canEditInputField(config)}
          onChangeText={form.changeInputValue}
          onFocus={(focused, type) => type !== InputType.DROPDOWN && scrollTo(focused)}
          passwordChangeRef={passwordSheet}
          showError={form.missing === index}
          isPasswordSalted={user.isPasswordSalted()}
        />
      </View>
    );
  };

  const isPictureEditable = isEditing && canEditProfilePicture();
  const [names, contacts, others] = [rows.slice(0, 2), rows.slice(2, 4), rows.slice(4)];
  return (
    <AppView animate type={AppViewTypes.STACK_SCREEN} style={styles.page}>
      <FormScroll ref={scroll} showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <Touchable
          disabled={!isPictureEditable}
          onPress={() =>
            pictureSheet.current?.openAttachmentOptions(FileProcessing.FileContextTypes.PROFILE_PICTURE)
          }
          accessibilityLabel={`${common.edit}: ${texts.PIIDataPdf.userProfileLabel}`}
          style={styles.picture}
          testID="profile-picture"
        >
          <UserProfileImage
            name={`${profile.firstName}${profile.lastName}`}
            profileImage={form.picture}
            size={100}
          />
          {isPictureEditable && (
            <View style={styles.badge}>
              <AppImage
                fontIcon
                renderOnlyIcon
                source={ImageAssets.editSVG}
                size={16}
                tintColor={Theme.WHITE}
              />
            </View>
          )}
        </Touchable>
        {ApplicationSettingsHelper.isPrivacyControlEnabled && (
          <Touchable onPress={openPersonalData} style={styles.download} testID="profile-download">
            <AppImage
              fontIcon
              renderOnlyIcon
              source={ImageAssets.downloadSVG}
              size={18}
              tintColor={Theme.PRIMARYCOLOR}
            />
            <AppText type={TextType.SEMIBOLD} style={styles.link}>
              {texts.PIIDataPdf.DownloadPIICTA}
            </AppText>
          </Touchable>
        )}
        <View style={styles.names}>{names.map(drawRow)}</View>
        {contacts.map(drawRow)}
        {!isForced && (
          <FaceCheckRow
            height={ROW_HEIGHT}
            canBeginFaceCaptureDirectly={Boolean(route.params?.canBeginFaceCaptureDirectly)}
            onBegun={() => navigation.setParams({ canBeginFaceCaptureDirectly: false })}
          />
        )}
        {others.map(drawRow)}
      </FormScroll>
      <BoxesStay value={isForced}>
        <PasswordChangeView
          forwardRef={passwordSheet}
          isInitialPasswordReDirect={isForced}
          onPasswordChange={onPasswordChange}
          onLogOut={() => proceedLogout(navigation, dispatch)}
          profileData={profile}
        />
      </BoxesStay>
      <AttachmentPickerSheet
        ref={pictureSheet}
        onImagePick={({ response }) => takePicture(response)}
        onUploadComplete={({ url }) => url && form.setPicture(url)}
      />
    </AppView>
  );
}

/** The learner's own profile. The organisation decides which fields they can edit. */
export function MyProfileView(props: ProfileScreen) {
  const { navigation, route } = props;
  // Kept, as a notification that leads to the profile replaces the parameters of the open screen.
  const [isForced] = useState(() => Boolean(route.params?.isInitialPasswordReDirect));
  const load = useLoad({
    key: ['ownProfile', AppHelper.getAppUser().userId],
    load: async () => {
      const user = AppHelper.getAppUser();
      const profile = await getOwnProfile();
      // After a new picture was uploaded, this reply is the first to have its address.
      if (profile) changeOwnUser(user, profile);
      return profile;
    },
  });
  useBackPress(() => {
    if (!isForced) navigation.goBack();
    return true;
  });
  return (
    <DataFetchAndDisplayPattern
      {...load}
      showFetchingMessage={() => (
        <LoadingMask text={CurrentLanguage.Language.profile.fetchingView.profileInfoFetchMessage} />
      )}
      showEmptyData={() => <LoadFailureView retry={load.retry} />}
      showData={() => (
        <ProfileForm {...props} isForced={isForced} profile={load.data!} onSaved={load.refresh} />
      )}
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { backgroundColor: Theme.WHITE },
  content: { padding: 20, gap: 14, maxWidth: 640, width: '100%', alignSelf: 'center' },
  picture: { alignSelf: 'center', marginVertical: 8 },
  badge: {
    position: 'absolute',
    end: 0,
    bottom: 0,
    width: 32,
    height: 32,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: Theme.WHITE,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  download: { flexDirection: 'row', alignSelf: 'center', alignItems: 'center', gap: 8, minHeight: 44 },
  link: { color: Theme.PRIMARYCOLOR },
  names: { flexDirection: 'row', gap: 16 },
  half: { flex: 1, minWidth: 0 },
});
