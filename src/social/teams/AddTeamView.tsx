import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { Keyboard, type TextInput, View } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readRecord } from '../../core/lib/readValues';
import { showSnackbar } from '../../core/notices';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { FileAttachment } from '../../media/FileAttachment';
import { type FilePickerHandle, FilePickerView, type FileStatus } from '../../media/pickers/FilePickerView';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import type { ScreenProps } from '../../shell/registry';
import { AppTextInput } from '../../ui/AppTextInput';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { FormScroll } from '../../ui/FormScroll';
import { GrowingField } from '../../ui/GrowingField';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { useCorrectedSend } from '../../ui/useCorrectedSend';
import { useDraft } from '../../ui/useDraft';
import { useLatest } from '../../ui/useLatest';
import { useLeaveConfirmation } from '../../ui/useLeaveConfirmation';
import { addTeam, fetchTeamDetails, rememberChangedTeam, type TeamTexts, updateTeam } from './requests';
import { convertImageUrlToBase64, isPictureValue, toPictureValue } from './teamPicture';

const PICTURE = 83;
const MAX_NAME = 100;
const MAX_DESCRIPTION = 5000;

const photoConfig = {
  mediaType: 'photo',
  quality: 0.2,
  maxWidth: 1000,
  maxHeight: 1000,
  includeBase64: true,
} as const;

/** Whichever field has the focus. */
const focused = { current: { blur: () => Keyboard.dismiss() } };

/** Shows an error: on iOS as an alert, elsewhere as a short message. */
function showProblem(text: string) {
  const message = fillTerms(text);
  if (PlatformHelper.isiOS()) AppAlert.show({ title: CurrentLanguage.Language.common.alert.error, message });
  else showFailure(message);
}

/** The form for a new team, and for changing one. */
export function AddTeamView({ navigation, route }: ScreenProps<'ADD_TEAM_VIEW'>) {
  const { teamData, onUpdate, onTeamCreated } = route.params ?? {};
  const isInEditMode = Boolean(teamData);
  const saved = { teamName: teamData?.name ?? '', teamDescription: teamData?.description ?? '' };
  // The key contains the saved texts, so a draft no longer counts once another device has changed them.
  const draft = useDraft(`team ${[teamData?.teamId, saved.teamName, saved.teamDescription]}`);
  /** Begins with the draft, as the end of a session closes this form without a question. */
  const [texts, setTexts] = useState<typeof saved>(() => ({ ...saved, ...readRecord(draft.text) }));
  const { teamName, teamDescription } = texts;
  const write = (change: Partial<typeof saved>) => {
    setTexts({ ...texts, ...change });
    draft.write(JSON.stringify({ ...texts, ...change }));
  };
  const [teamImageUrl, setTeamImageUrl] = useState(teamData?.teamImageUrl ?? '');
  const picker = useRef<FilePickerHandle>(null);
  const descriptionField = useRef<ComponentRef<typeof TextInput>>(null);
  const isSending = useRef(false);
  const [isLocked, setLocked] = useState(false);
  const hasChanged =
    teamName !== saved.teamName ||
    teamDescription !== saved.teamDescription ||
    teamImageUrl !== (teamData?.teamImageUrl ?? '');
  const forget = () => draft.write('');
  const letGo = useLeaveConfirmation(hasChanged, undefined, forget);
  const { common, fileUpload, team } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;

  const checkAndProceed = () => {
    let problem = '';
    if (!teamName.trim()) problem = team.teamNameRequired;
    else if (!teamDescription.trim()) problem = team.descriptionRequired;
    else if (!isInEditMode && !teamImageUrl) problem = team.posterRequired;
    if (problem) showProblem(problem);
    return !problem;
  };

  const leave = () => closeOwnScreen(navigation);
  const saveTeam = async () => {
    const teamId = await addTeam({ teamName, teamDescription, teamImageUrl });
    letGo();
    forget();
    onTeamCreated?.({ name: teamName, teamId, teamImageUrl, description: teamDescription });
    leave();
  };

  const close = () => {
    onUpdate?.();
    leave();
  };
  const saveChanges = async (teamId: number) => {
    const { updatingMessage } = common.alert;
    showSnackbar({ text: updatingMessage, duration: 'indefinite', backgroundColor: Theme.WARNING });
    try {
      const begunWith = { ...saved, teamImageUrl: teamData?.teamImageUrl ?? '' };
      // Another device may have changed the team in the meantime: send only what was changed here. If the
      // team can't be read, it can still be saved.
      const read = await fetchTeamDetails(teamId, true).catch(() => null);
      const newest = { ...begunWith, ...read } as TeamTexts;
      const keep = (field: keyof TeamTexts, value: string) =>
        value === begunWith[field] ? newest[field] : value;
      const now = {
        teamName: keep('teamName', teamName),
        teamDescription: keep('teamDescription', teamDescription),
        teamImageUrl: keep('teamImageUrl', teamImageUrl),
      };
      const isWhole = !now.teamImageUrl || isPictureValue(now.teamImageUrl);
      const picture = isWhole ? now.teamImageUrl : await convertImageUrlToBase64(now.teamImageUrl);
      await updateTeam(teamId, { ...now, teamImageUrl: picture });
      rememberChangedTeam(teamId, newest, now);
    } finally {
      Snackbar.withdraw(updatingMessage);
    }
    letGo();
    forget();
    const message = fillTerms(team.updateTeamDetails);
    if (PlatformHelper.isiOS()) {
      AppAlert.show({ title: common.update, message, positiveText: common.okayText, onPositive: close });
      return;
    }
    showSnackbar({ text: message, duration: SNACKBAR_DURATION, backgroundColor: Theme.SUCCESS });
    close();
  };

  const save = async () => {
    if (isSending.current || !checkAndProceed()) return;
    if (teamData && !teamData.teamId) return;
    isSending.current = true;
    setLocked(true);
    Keyboard.dismiss();
    navigation.setParams({ canCreateTeam: false, isTeamUpdateInProgress: true });
    try {
      if (teamData?.teamId) await saveChanges(teamData.teamId);
      else await saveTeam();
    } catch {
      showProblem(common.alert.somethingWentWrong);
      setLocked(false);
      navigation.setParams({ canCreateTeam: !isInEditMode, isTeamUpdateInProgress: false });
    }
    isSending.current = false;
  };
  const saveCorrected = useCorrectedSend(focused, () => void save());
  const newestSave = useLatest(saveCorrected);
  useEffect(
    () => navigation.setParams({ isInEditMode, createCallBack: () => newestSave.current() }),
    [navigation, isInEditMode],
  );
  const isFilled = Boolean(teamName && teamDescription && teamImageUrl);
  useEffect(() => {
    if (!isInEditMode && isFilled) navigation.setParams({ canCreateTeam: true });
  }, [navigation, isInEditMode, isFilled]);

  const openPicker = () => {
    // The notice of what was missing stays for a while, and would cover the picker's last entry.
    for (const text of [team.teamNameRequired, team.descriptionRequired, team.posterRequired]) {
      Snackbar.withdraw(fillTerms(text));
    }
    picker.current?.openPicker();
  };
  const onFileStatusChange = ({ error, response }: FileStatus) => {
    // The picker has shown the user what went wrong.
    if (error || !response) return;
    const fileName = response.fileName ?? response.uri ?? '';
    if (response.base64) setTeamImageUrl(toPictureValue(fileName, response.base64));
    else showFailure(fileUpload.unableToLoadImage);
  };

  return (
    <View style={styles.page}>
      <FormScroll contentContainerStyle={styles.form}>
        <Touchable
          disabled={isLocked}
          onPress={openPicker}
          accessibilityLabel={fileUpload.photos}
          style={styles.picture}
          testID="team-picture"
        >
          <AppAnimatedImage uri={teamImageUrl} thumbnail={ImageAssets.profileImageThumbnail} size={PICTURE} />
          {!teamImageUrl && (
            <View style={styles.badge}>
              <AppImage
                fontIcon
                renderOnlyIcon
                source={ImageAssets.addWithOutlineSVG}
                size={20}
                tintColor={Theme.ACCENTCOLOR}
              />
            </View>
          )}
        </Touchable>
        <AppTextInput
          value={teamName}
          onChangeText={(text) => write({ teamName: text })}
          editable={!isLocked}
          placeholder={team.enterTitle}
          accessibilityLabel={team.enterTitle}
          placeholderTextColor={Theme.COOLGREYTHREE}
          maxLength={Math.max(MAX_NAME, saved.teamName.length)}
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => descriptionField.current?.focus()}
          autoCorrect
          style={styles.input}
          testID="team-name"
        />
        <GrowingField
          ref={descriptionField}
          value={teamDescription}
          onChangeText={(text) => write({ teamDescription: text })}
          editable={!isLocked}
          placeholder={team.addDescription}
          accessibilityLabel={team.addDescription}
          placeholderTextColor={Theme.COOLGREYTHREE}
          maxLength={Math.max(MAX_DESCRIPTION, saved.teamDescription.length)}
          // The field is as high as its text. If it could scroll, iPhones would scroll it, and not the page.
          scrollEnabled={false}
          autoCorrect
          textAlignVertical="top"
          style={[styles.input, styles.description]}
          testID="team-description-field"
        />
      </FormScroll>
      <FilePickerView
        ref={picker}
        showMultipleOptions
        hideOthers
        onImagePick
        fileType={FileAttachment.AttachmentTypes.IMAGE}
        cameraConfig={photoConfig}
        photosAndVideosConfig={photoConfig}
        onFileStatusChange={onFileStatusChange}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  form: { gap: 16, padding: 20, width: '100%', maxWidth: 640, alignSelf: 'center' },
  picture: {
    alignSelf: 'center',
    width: PICTURE,
    height: PICTURE,
    borderRadius: PICTURE / 2,
    marginVertical: 8,
  },
  badge: {
    position: 'absolute',
    end: 0,
    bottom: 0,
    borderRadius: 12,
    padding: 2,
    backgroundColor: Theme.WHITE,
  },
  input: {
    minHeight: 48,
    paddingHorizontal: 12,
    paddingVertical: 12,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.GREY12,
    color: Theme.TEXTCOLOR,
    backgroundColor: Theme.WHITE,
    ...({ outlineStyle: 'none' } as object),
  },
  description: { minHeight: 140 },
});
