import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { requestAudioPermission, requestCameraPermission } from '../../core/permissions/PermissionsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { type CameraHandle, CameraPreview, type CameraPreviewProps, type Photo } from '../../platform/camera';
import { toFileUri } from '../../platform/filePaths';
import { links } from '../../platform/links';
import { AppText, TextType } from '../../ui/AppText';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { AppImage } from '../../ui/pictures/AppImage';
import { BarCodeFrame } from './BarCodeFrame';
import type { CameraType, FlashMode } from './CameraConstants';
import { hasCamera } from './hasCamera';
import { type CodeResult, codeTypes, createCodeReader } from './scannedCodes';

export interface CameraRef {
  /** Rejects while the camera is not running. */
  takePictureAsync(options?: {
    flashMode?: FlashMode;
    /** From 0 to 1. */
    quality?: number;
    [other: string]: unknown;
  }): Promise<Photo>;
}

export interface CameraProps extends Pick<CameraPreviewProps, 'pictureSize' | 'isShutterShown'> {
  /** The preferred side. A device that has only the other camera uses that one. */
  type?: CameraType;
  autoFocus?: 'on' | 'off';
  /** "torch" keeps the light on; the other modes flash only for a photo. */
  flashMode?: FlashMode;
  /** Also asks for the microphone. If the user refuses, the camera doesn't start. */
  captureAudio?: boolean;
  isBarcodeScanEnabled?: boolean;
  onBarcodeRead?: (result: CodeResult) => void;
  /** Shows a white frame in which to hold an object. */
  showCameraFrame?: boolean;
  playSoundOnCapture?: boolean;
  cameraRef?: Ref<CameraRef>;
  cameraStyle?: StyleProp<ViewStyle>;
  onCameraReady?: () => void;
  onMountError?: (error: unknown) => void;
  /** Called when the device has no camera. */
  onMissing?: () => void;
  onDeviceOrientation?: CameraPreviewProps['onDeviceOrientation'];
  /** Called after the user has refused the camera: the owner should remove this component. */
  onClose?: () => void;
}

type Access = 'asking' | 'granted' | 'noCamera' | 'refusedCamera' | 'refusedMicrophone';

async function askForAccess(captureAudio: boolean): Promise<Access> {
  if (!(await hasCamera())) return 'noCamera';
  if ((await requestCameraPermission()) !== 'granted') return 'refusedCamera';
  if (captureAudio && (await requestAudioPermission()) !== 'granted') return 'refusedMicrophone';
  return 'granted';
}

function askForSettings(onClose: () => void) {
  const { common, activity } = CurrentLanguage.Language;
  AppAlert.show({
    title: activity.quiz.cameraPermissionTitle,
    positiveText: common.proceedText,
    onPositive: () => {
      onClose();
      links.openSettings().catch(() =>
        showSnackbar({
          text: activity.quiz.faceCapture.giveCameraPermissionManually,
          backgroundColor: CurrentTheme.Theme.WARNING,
        }),
      );
    },
    negativeText: common.cancelText,
    onNegative: onClose,
  });
}

/** Shown in place of the camera picture: says why there is none. */
function NoPreview({ access }: { access: Access }) {
  const { activity, common, fileUpload } = CurrentLanguage.Language;
  const text =
    access === 'refusedCamera'
      ? activity.quiz.cameraPermissionTitle
      : access === 'refusedMicrophone'
        ? fileUpload.needAudioPermission
        : common.cameraMissing;
  return (
    <View style={styles.noPreview}>
      <AppImage
        fontIcon
        source={ImageAssets.cameraSVG}
        size={40}
        tintColor={CurrentTheme.Theme.TEXTCOLORTWO}
      />
      <AppText type={TextType.SNORMAL} style={styles.reason}>
        {text}
      </AppText>
    </View>
  );
}

/** The live camera picture. Takes photos through `cameraRef` and reports codes that come into view. */
export function Camera(props: CameraProps) {
  const { type = 'back', autoFocus = 'on', flashMode = 'off', captureAudio = false } = props;
  const { isBarcodeScanEnabled = false, showCameraFrame = false } = props;
  const [access, setAccess] = useState<Access>('asking');
  const [failedSides, setFailedSides] = useState<CameraType[]>([]);
  const [photoFlash, setPhotoFlash] = useState<FlashMode | null>(null);
  const preview = useRef<CameraHandle>(null);

  const fail = useEffectEvent((error: unknown) => props.onMountError?.(error));
  const close = useEffectEvent(() => props.onClose?.());
  const miss = useEffectEvent(() => props.onMissing?.());
  useEffect(() => {
    let isMounted = true;
    askForAccess(captureAudio).then(
      (answer) => {
        if (!isMounted) return;
        setAccess(answer);
        if (answer === 'noCamera') miss();
        if (answer === 'refusedCamera') askForSettings(() => close());
      },
      (error) => {
        if (!isMounted) return;
        setAccess('noCamera');
        fail(error);
      },
    );
    return () => {
      isMounted = false;
    };
  }, [captureAudio]);

  const readCode = useEffectEvent((result: CodeResult) => props.onBarcodeRead?.(result));
  const [codeReader] = useState(() => createCodeReader((result) => readCode(result)));

  useImperativeHandle(props.cameraRef, () => ({
    takePictureAsync: async (options = {}) => {
      if (!preview.current) throw new Error('Camera not ready');
      if (options.flashMode && options.flashMode !== flashMode) {
        setPhotoFlash(options.flashMode);
        await new Promise(requestAnimationFrame);
      }
      try {
        const photo = await preview.current.takePicture({
          quality: options.quality ?? 0.7,
          hasShutterSound: props.playSoundOnCapture,
        });
        return { ...photo, uri: toFileUri(photo.uri) };
      } finally {
        setPhotoFlash(null);
      }
    },
  }));

  const other = type === 'front' ? 'back' : 'front';
  const side = failedSides.includes(type) ? other : type;
  const handleError = (error: { message: string }) => {
    setFailedSides([...failedSides, side]);
    if (side === type && !failedSides.includes(other)) return;
    setAccess('noCamera');
    props.onMountError?.(error);
  };
  const flash = photoFlash ?? flashMode;
  return (
    <View style={[styles.camera, props.cameraStyle]}>
      {access === 'asking' && <LoadingMask size={IndicatorSize.SMALL} color={CurrentTheme.Theme.BLACK} />}
      {access === 'granted' && (
        <>
          <CameraPreview
            // On Android, the end of the last preview would stop the camera of the next one.
            // Seen with expo-camera 58.0.
            key={PlatformHelper.isAndroidApp() ? undefined : failedSides.length}
            ref={preview}
            style={styles.preview}
            facing={side}
            flash={flash === 'torch' ? 'off' : flash}
            isTorchOn={flashMode === 'torch'}
            pictureSize={props.pictureSize}
            isShutterShown={props.isShutterShown}
            isFocusContinuous={autoFocus === 'on'}
            codeTypes={isBarcodeScanEnabled ? codeTypes : undefined}
            onCode={codeReader}
            onReady={props.onCameraReady}
            onError={handleError}
            onDeviceOrientation={props.onDeviceOrientation}
          />
          {showCameraFrame && (
            <BarCodeFrame
              width={300}
              height={300}
              edgeColor={CurrentTheme.Theme.WHITE}
              animatedLineColor={CurrentTheme.Theme.WHITE}
              animatedLineHeight={2}
            />
          )}
          {isBarcodeScanEnabled && <BarCodeFrame />}
        </>
      )}
      {access !== 'asking' && access !== 'granted' && <NoPreview access={access} />}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  camera: { flex: 1, overflow: 'hidden' },
  preview: { flex: 1 },
  noPreview: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: 24,
    backgroundColor: Theme.BACKGROUNDCOLOR,
  },
  reason: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
});
