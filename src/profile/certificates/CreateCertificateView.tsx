import { useEffect, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readRecord } from '../../core/lib/readValues';
import { showSnackbar } from '../../core/notices';
import { showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { FileAttachment } from '../../media/FileAttachment';
import { type FilePickerHandle, FilePickerView } from '../../media/pickers/FilePickerView';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import type { ScreenProps } from '../../shell/registry';
import { AppDropdown } from '../../ui/AppDropdown';
import { AppText, TextType } from '../../ui/AppText';
import { AppTextInput } from '../../ui/AppTextInput';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { DatePickerModal } from '../../ui/dialogs/DatePickerModal';
import { FormScroll } from '../../ui/FormScroll';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { AppImage } from '../../ui/pictures/AppImage';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { Touchable } from '../../ui/Touchable';
import { useDraft, useKeepAtEnd } from '../../ui/useDraft';
import { useLatest } from '../../ui/useLatest';
import { useLeaveConfirmation } from '../../ui/useLeaveConfirmation';
import { getAccreditationInformation, saveUserCertificate } from './requests';
import { dayOf } from './UserCertificate';

const MAX_LENGTH = 3000;
const photoConfig = { mediaType: 'photo', quality: 0.2, maxWidth: 1000, maxHeight: 1000 } as const;

interface NameFieldProps {
  label: string;
  value: string;
  /** Names to choose from. If there are none, the learner types the name. */
  suggestions: string[];
  /** The heading of the list of suggestions. */
  listTitle: string;
  onChange: (value: string) => void;
  testID: string;
}

function NameField({ label, value, suggestions, listTitle, onChange, testID }: NameFieldProps) {
  const [isTyping, setTyping] = useState(suggestions.length === 0);
  const list = useRef<ModalBoxHandle>(null);
  const { common } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  const canChoose = suggestions.length > 0;
  return (
    <View style={styles.field}>
      <View style={styles.heading}>
        <AppText type={TextType.SSEMIBOLD} style={styles.label}>
          {label}
        </AppText>
        {canChoose && !isTyping && (
          <AppImage
            fontIcon
            source={ImageAssets.addSVG}
            size={14}
            tintColor={Theme.PRIMARYCOLOR}
            onPress={() => setTyping(true)}
            containerStyle={styles.add}
            touchBounds={{ top: 10, bottom: 10, left: 10, right: 10 }}
            accessibilityLabel={`${common.add}: ${label}`}
            testID={`${testID}-type`}
          />
        )}
      </View>
      <View style={styles.box}>
        {isTyping ? (
          <AppTextInput
            autoFocus={canChoose}
            multiline
            numberOfLines={1}
            submitBehavior="blurAndSubmit"
            returnKeyType="done"
            value={value}
            onChangeText={onChange}
            maxLength={MAX_LENGTH}
            accessibilityLabel={label}
            style={styles.input}
            testID={testID}
          />
        ) : (
          <Touchable
            onPress={() => list.current?.open()}
            accessibilityLabel={`${label}: ${value}`}
            style={styles.choice}
            testID={testID}
          >
            <AppText numberOfLines={1} style={styles.text}>
              {value}
            </AppText>
            <AppImage
              fontIcon
              renderOnlyIcon
              source={ImageAssets.downArrowSVG}
              size={16}
              tintColor={Theme.TEXTCOLORTWO}
            />
          </Touchable>
        )}
        {canChoose && isTyping && (
          <AppImage
            fontIcon
            source={ImageAssets.cancelSVG}
            size={14}
            tintColor={Theme.PRIMARYCOLOR}
            onPress={() => setTyping(false)}
            containerStyle={styles.icon}
            accessibilityLabel={`${common.closeText}: ${label}`}
            testID={`${testID}-type`}
          />
        )}
      </View>
      <AppDropdown
        modalRef={list}
        title={listTitle}
        titlePlace="above"
        data={suggestions.map((display) => ({ id: display, display }))}
        activeId={value}
        backdropColor={Theme.BLACK}
        onItemSelect={({ display }) => {
          list.current?.close();
          onChange(display);
        }}
      />
    </View>
  );
}

interface DayFieldProps {
  label: string;
  day: Date | null;
  onPress: () => void;
  onClear?: () => void;
  testID: string;
}

const DayField = ({ label, day, onPress, onClear, testID }: DayFieldProps) => (
  <View style={styles.field}>
    <AppText type={TextType.SSEMIBOLD} style={styles.label}>
      {label}
    </AppText>
    <View style={styles.box}>
      <Touchable
        onPress={onPress}
        accessibilityLabel={`${label}: ${dayOf(day)}`}
        style={styles.choice}
        testID={testID}
      >
        <AppText style={styles.text}>{dayOf(day)}</AppText>
      </Touchable>
      {day && onClear && (
        <AppImage
          fontIcon
          source={ImageAssets.cancelSVG}
          size={14}
          tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
          onPress={onClear}
          containerStyle={styles.icon}
          accessibilityLabel={`${CurrentLanguage.Language.common.removeText}: ${label}`}
        />
      )}
    </View>
  </View>
);

type Suggestions = Awaited<ReturnType<typeof getAccreditationInformation>>;
type Form = ScreenProps<'CREATE_CERTIFICATE_VIEW'> & { suggestions: Suggestions };

function CertificateForm({ navigation, route, suggestions }: Form) {
  const draft = useDraft('certificate');
  const [kept] = useState(() => readRecord(draft.text));
  const [issuingAuthority, setIssuer] = useState<string>(kept.issuingAuthority ?? '');
  const [courseAccreditationName, setName] = useState<string>(kept.courseAccreditationName ?? '');
  const [photo, setPhoto] = useState<{ uri: string; base64: string } | null>(kept.photo ?? null);
  const [issuedOn, setIssuedOn] = useState(() => (kept.issuedOn ? new Date(kept.issuedOn) : new Date()));
  const [validUntil, setValidUntil] = useState(() => (kept.validUntil ? new Date(kept.validUntil) : null));
  const [openDay, setOpenDay] = useState<'issuedOn' | 'validUntil' | null>(null);
  const picker = useRef<FilePickerHandle>(null);
  const isSaving = useRef(false);
  const hasInput =
    issuingAuthority.trim() !== '' ||
    courseAccreditationName.trim() !== '' ||
    photo !== null ||
    validUntil !== null;
  const entered = { issuingAuthority, courseAccreditationName, photo, issuedOn, validUntil };
  const forget = useKeepAtEnd(draft.write, () => (hasInput ? entered : null));
  const letGo = useLeaveConfirmation(hasInput, undefined, forget);
  const { common, fileUpload, filter, module } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;

  const createUserCertificate = async () => {
    if (isSaving.current) return;
    const names = {
      issuingAuthority: issuingAuthority.trim(),
      courseAccreditationName: courseAccreditationName.trim(),
    };
    if (!names.issuingAuthority || !names.courseAccreditationName || !photo) {
      showFailureBriefly(module.alert.certificateIncomplete);
      return;
    }
    isSaving.current = true;
    Keyboard.dismiss();
    navigation.setParams({ showSpinner: true });
    try {
      await saveUserCertificate({ ...names, issuedOn, validUntil, photo: photo.base64 });
      letGo();
      forget();
      route.params?.onSuccess?.();
      showSnackbar({ text: module.alert.certificateCreatedSuccessfully, backgroundColor: Theme.SUCCESS });
      closeOwnScreen(navigation);
    } catch {
      showFailureBriefly(module.alert.certificateCreationFailed);
      navigation.setParams({ showSpinner: false });
    }
    isSaving.current = false;
  };
  const save = useLatest(createUserCertificate);
  useEffect(() => navigation.setParams({ saveCertificate: () => void save.current() }), [navigation]);

  const chooseDay = (day: Date) => {
    setOpenDay(null);
    if (openDay === 'validUntil') {
      setValidUntil(day);
      return;
    }
    setIssuedOn(day);
    if (validUntil && validUntil < day) setValidUntil(null);
  };

  return (
    <>
      <FormScroll
        // Block the form while it is being saved: later changes would be lost.
        style={[styles.page, route.params?.showSpinner && styles.locked]}
        contentContainerStyle={styles.form}
      >
        <NameField
          label={module.issueAuthorityPlaceholder}
          value={issuingAuthority}
          suggestions={suggestions.issuingAuthorityTags}
          listTitle={module.selectIssuingAuthority}
          onChange={setIssuer}
          testID="certificate-issuer"
        />
        <NameField
          label={fillTerms(module.coursePlaceholder)}
          value={courseAccreditationName}
          suggestions={suggestions.accreditationTags}
          listTitle={fillTerms(module.selectAccreditation)}
          onChange={setName}
          testID="certificate-name"
        />
        {photo ? (
          <View style={styles.photo}>
            <CachedImage source={{ uri: photo.uri }} resizeMode="contain" style={styles.picture} />
            <AppImage
              fontIcon
              source={ImageAssets.cancelSVG}
              size={14}
              tintColor={Theme.WHITE}
              onPress={() => setPhoto(null)}
              containerStyle={styles.remove}
              accessibilityLabel={common.removeText}
              testID="certificate-photo-remove"
            />
          </View>
        ) : (
          <Touchable
            onPress={() => picker.current?.openPicker()}
            style={[styles.photo, styles.noPhoto]}
            testID="certificate-photo"
          >
            <AppImage
              fontIcon
              renderOnlyIcon
              source={ImageAssets.attachmentSVG}
              size={24}
              tintColor={Theme.PRIMARYCOLOR}
            />
            <AppText style={[styles.label, styles.centered]}>{module.certificateImage}</AppText>
          </Touchable>
        )}
        <DayField
          label={filter.issuedDate}
          day={issuedOn}
          onPress={() => setOpenDay('issuedOn')}
          testID="certificate-issued"
        />
        <DayField
          label={filter.expiryDate}
          day={validUntil}
          onPress={() => setOpenDay('validUntil')}
          onClear={() => setValidUntil(null)}
          testID="certificate-expiry"
        />
      </FormScroll>
      <DatePickerModal
        isVisible={openDay !== null}
        value={openDay === 'validUntil' ? validUntil : issuedOn}
        minimumDate={openDay === 'validUntil' ? issuedOn : undefined}
        maximumDate={openDay === 'issuedOn' ? new Date() : undefined}
        onConfirm={chooseDay}
        onCancel={() => setOpenDay(null)}
      />
      <FilePickerView
        ref={picker}
        showMultipleOptions
        hideOthers
        onImagePick
        fileType={FileAttachment.AttachmentTypes.IMAGE}
        cameraConfig={photoConfig}
        photosAndVideosConfig={photoConfig}
        onFileStatusChange={({ error, response }) => {
          if (error || !response) return;
          if (response.base64) setPhoto({ uri: response.uri, base64: response.base64 });
          else showFailureBriefly(fileUpload.unableToLoadImage);
        }}
      />
    </>
  );
}

/** A form to add a certificate that the learner earned elsewhere. */
export function CreateCertificateView(props: ScreenProps<'CREATE_CERTIFICATE_VIEW'>) {
  const load = useLoad({ key: ['certificateNames'], load: getAccreditationInformation });
  return (
    <DataFetchAndDisplayPattern
      {...load}
      showData={() => <CertificateForm {...props} suggestions={load.data!} />}
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.WHITE },
  locked: { pointerEvents: 'none' },
  form: { gap: 20, padding: 20, width: '100%', maxWidth: 640, alignSelf: 'center' },
  field: { gap: 6 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  add: { width: 28, height: 24, alignItems: 'center', justifyContent: 'center' },
  label: { flexShrink: 1, color: Theme.TEXTCOLORTWO },
  centered: { textAlign: 'center' },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.GREY12,
  },
  choice: { flex: 1, flexDirection: 'row', alignItems: 'center', minHeight: 46, paddingHorizontal: 12 },
  text: { flex: 1, color: Theme.TEXTCOLOR },
  input: {
    flex: 1,
    minHeight: 46,
    paddingHorizontal: 12,
    paddingVertical: 12,
    color: Theme.TEXTCOLOR,
    ...({ outlineStyle: 'none' } as object),
  },
  icon: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  photo: {
    height: 180,
    borderWidth: 1,
    borderRadius: 8,
    borderStyle: 'dashed',
    borderColor: Theme.PRIMARYCOLOR,
  },
  noPhoto: { alignItems: 'center', justifyContent: 'center', gap: 8 },
  picture: { flex: 1, margin: 8 },
  remove: {
    position: 'absolute',
    top: 8,
    end: 8,
    width: 32,
    height: 32,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.PRIMARYCOLOR,
  },
});
