import { type Ref, useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { FileProcessing } from '../../core/files/FileProcessing';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readNumber } from '../../core/lib/readValues';
import { showSnackbar } from '../../core/notices';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { Camera, type CameraRef } from '../../media/camera/Camera';
import { CameraConstants } from '../../media/camera/CameraConstants';
import { ResumableFileUploadedView } from '../../media/uploads/ResumableFileUploadedView';
import type { CompletedUpload } from '../../media/uploads/requests';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BoxButton } from '../../ui/dialogs/BoxButton';
import { useOwnBox } from '../../ui/dialogs/useOwnBox';
import { LoadingMask } from '../../ui/LoadingMask';
import { AppImage } from '../../ui/pictures/AppImage';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { useIsMounted } from '../../ui/useIsMounted';
import { ApprovalStatus } from '../ApprovalStatus';
import { FaceVerificationApi } from '../FaceVerificationApi';

interface FaceCaptureViewProps {
  forwardedRef: Ref<ModalBoxHandle>;
  /** Called once the photo has been sent for approval. */
  onUploadComplete: () => void;
}

const FaceCaptureStates = { CAPTURE: 1, VIEWING: 2, ANALYZE: 3, RETRY: 4, READY_TO_UPLOAD: 5 } as const;
type State = (typeof FaceCaptureStates)[keyof typeof FaceCaptureStates];

const { CAPTURE, VIEWING, ANALYZE, RETRY, READY_TO_UPLOAD } = FaceCaptureStates;

const FaceValidationCodes = {
  SUCCESS: 200,
  UNABLE_TO_DETECT_FACE: 204,
  MULTIPLE_FACES: 401,
  FACE_NOT_VALID: 402,
} as const;

const defects: Record<number, 'unableToDetectFace' | 'multipleFaces' | 'faceNotValid' | undefined> = {
  [FaceValidationCodes.UNABLE_TO_DETECT_FACE]: 'unableToDetectFace',
  [FaceValidationCodes.MULTIPLE_FACES]: 'multipleFaces',
  [FaceValidationCodes.FACE_NOT_VALID]: 'faceNotValid',
};

interface NoteProps {
  text: string;
  color: string;
  ground: string;
  iconColor?: string;
}

const Note = ({ text, color, ground, iconColor = color }: NoteProps) => (
  <View style={[styles.note, { backgroundColor: ground }]}>
    <AppImage fontIcon renderOnlyIcon source={ImageAssets.information} size={24} tintColor={iconColor} />
    <AppText type={TextType.SNORMAL} style={[styles.noteText, { color }]}>
      {text}
    </AppText>
  </View>
);

/** Only mounted while the box is open, so that it always starts with the camera. */
function Capture({ close, onUploadComplete }: { close: () => void; onUploadComplete: () => void }) {
  const [state, setState] = useState<State>(CAPTURE);
  const [photo, setPhoto] = useState('');
  const [message, setMessage] = useState('');
  const [isCameraReady, setCameraReady] = useState(false);
  const camera = useRef<CameraRef>(null);
  const isMounted = useIsMounted();
  const { width, height } = useWindowDimensions();
  const { activity, common } = CurrentLanguage.Language;
  const texts = activity.quiz.faceCapture;
  const { Theme } = CurrentTheme;
  const side = Math.min(width, height - 260);

  const takePicture = async () => {
    try {
      const { uri } = await camera.current!.takePictureAsync();
      setPhoto(uri);
      setState(VIEWING);
    } catch {
      showFailure(texts.couldNotTakePicture);
    }
  };
  const startAgain = () => {
    setPhoto('');
    setMessage('');
    setCameraReady(false);
    setState(CAPTURE);
  };
  const validate = async () => {
    setState(ANALYZE);
    try {
      const reply = await FaceVerificationApi.validateForFacialLandmarks(photo);
      const code = readNumber(reply.status_code, 0);
      if (!isMounted.current) return;
      setMessage(texts[defects[code] ?? 'captureDefect']);
      setState(code === FaceValidationCodes.SUCCESS ? READY_TO_UPLOAD : RETRY);
    } catch {
      setMessage(common.alert.somethingWentWrong);
      setState(RETRY);
    }
  };
  const askForApproval = async ({ url }: CompletedUpload) => {
    if (!url) {
      showFailure(texts.uploadedImageFailed);
      return;
    }
    try {
      await FaceVerificationApi.modifyProctoredIdentityVerificationStatus({
        verificationStatus: ApprovalStatus.PENDING_VERIFICATION,
        imageUrl: url,
      });
      onUploadComplete();
      showSnackbar({
        text: texts.sendForAdminApproval,
        duration: SNACKBAR_DURATION,
        backgroundColor: Theme.SUCCESS,
      });
    } catch {
      showFailure(texts.uploadedImageFailed);
    }
    // If the learner has closed the box and opened it again in the meantime, leave the new one open.
    if (isMounted.current) close();
  };

  const { userId, dbPointer } = AppHelper.getAppUser();
  return (
    <View style={styles.page}>
      <View style={[styles.frame, { width: side, height: side }]}>
        {state === CAPTURE ? (
          <Camera
            type={CameraConstants.Type.front}
            playSoundOnCapture
            showCameraFrame
            cameraRef={camera}
            cameraStyle={{ width: side, height: side }}
            onCameraReady={() => setCameraReady(true)}
            onMountError={() => setCameraReady(false)}
            onClose={close}
          />
        ) : (
          <CachedImage source={{ uri: photo }} resizeMode="cover" style={{ width: side, height: side }} />
        )}
      </View>
      <View style={styles.foot}>
        {state === CAPTURE && (
          <>
            <View style={styles.buttons}>
              <BoxButton
                title={common.capture}
                disabled={!isCameraReady}
                onPress={() => void takePicture()}
                testID="face-capture"
              />
            </View>
            <Note
              text={texts.captureInfo}
              color={Theme.PROCTORED_COLOR_TWO}
              iconColor={Theme.PROCTORED_COLOR_ONE}
              ground={Theme.WARNING_BG}
            />
          </>
        )}
        {state === VIEWING && (
          <View style={styles.buttons}>
            <BoxButton title={common.submit} onPress={() => void validate()} testID="face-submit" />
            <View style={styles.light}>
              <BoxButton look="outlined" title={common.reTake} onPress={startAgain} testID="face-retake" />
            </View>
          </View>
        )}
        {state === ANALYZE && (
          <LoadingMask text={texts.analyzing} textStyle={styles.analyzing} style={styles.mask} />
        )}
        {state === RETRY && (
          <>
            <View style={[styles.buttons, styles.light]}>
              <BoxButton look="outlined" title={common.retryText} onPress={startAgain} testID="face-retry" />
            </View>
            <Note text={message} color={Theme.WHITE} ground={Theme.ALERT} />
          </>
        )}
      </View>
      {state === READY_TO_UPLOAD && (
        <View style={styles.upload}>
          <ResumableFileUploadedView
            fileResponse={{
              fileName: `Proctored_${userId}_${dbPointer}.jpg`,
              uri: photo,
              type: 'image/jpeg',
            }}
            contextId={0}
            contextType={FileProcessing.FileContextTypes.FILE_ATTACHMENT}
            onUploadCancel={close}
            onUploadComplete={(reply) => void askForApproval(reply)}
          />
        </View>
      )}
      <AppImage
        fontIcon
        source={ImageAssets.cancelSVG}
        size={18}
        tintColor={Theme.ALERT}
        onPress={close}
        containerStyle={styles.close}
        accessibilityLabel={common.closeText}
        testID="face-close"
      />
    </View>
  );
}

/** Takes a photo of the learner's face for proctored quizzes, has it checked and sends it for approval. */
export function FaceCaptureView({ forwardedRef, onUploadComplete }: FaceCaptureViewProps) {
  const box = useOwnBox(forwardedRef);
  const { width, height } = useWindowDimensions();
  const close = () => box.current?.close();
  return (
    <AppModalBox ref={box} style={[styles.box, { width, height }]}>
      <Capture close={close} onUploadComplete={onUploadComplete} />
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { borderRadius: 0, backgroundColor: Theme.BLACK },
  page: { flex: 1, justifyContent: 'center', backgroundColor: Theme.BLACK },
  frame: { alignSelf: 'center', overflow: 'hidden' },
  foot: { position: 'absolute', start: 0, end: 0, bottom: 0, minHeight: 175, gap: 16, padding: 16 },
  buttons: { flexDirection: 'row', alignSelf: 'center', gap: 12, minWidth: 140 },
  light: { flexDirection: 'row', borderRadius: 4, backgroundColor: Theme.WHITE },
  note: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12, borderRadius: 8 },
  noteText: { flex: 1 },
  mask: { backgroundColor: Theme.BLACK },
  analyzing: { color: Theme.WHITE },
  upload: { position: 'absolute', start: 0, end: 0, bottom: 0, minHeight: 150, backgroundColor: Theme.WHITE },
  close: {
    position: 'absolute',
    top: 25,
    end: 25,
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.WHITE,
  },
});
