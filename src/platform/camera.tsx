import { type BarcodeType, Camera, CameraView } from 'expo-camera';
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { prepareCodeDetector } from './codeDetector';
import { files } from './files';

export interface ScannedCode {
  /** "qr", "ean13", "ean8", "code128" … */
  type: string;
  data: string;
}

export interface Photo {
  uri: string;
  width: number;
  height: number;
  base64?: string;
}

export interface CameraHandle {
  /** Rejects while the preview has not started. */
  takePicture(options?: {
    quality?: number;
    includeBase64?: boolean;
    hasShutterSound?: boolean;
  }): Promise<Photo>;
}

type CameraOrientationName = 'portrait' | 'portraitUpsideDown' | 'landscapeLeft' | 'landscapeRight';

export interface CameraPreviewProps {
  ref?: Ref<CameraHandle>;
  style?: StyleProp<ViewStyle>;
  facing?: 'front' | 'back';
  flash?: 'off' | 'on' | 'auto';
  isTorchOn?: boolean;
  /** "640x480"; without it, photos are as large as the camera can take them. */
  pictureSize?: string;
  /** The preview flashes with each photo, unless this is false. */
  isShutterShown?: boolean;
  /** Refocuses continuously. On by default. */
  isFocusContinuous?: boolean;
  /** Codes are looked for only when this names some kinds. */
  codeTypes?: string[];
  onCode?: (code: ScannedCode) => void;
  onReady?: () => void;
  onError?: (error: { message: string }) => void;
  /** Reports how the device is held, even while the screen's orientation is locked (iOS). */
  onDeviceOrientation?: (orientation: CameraOrientationName) => void;
}

/** The live camera picture. Ask for the permission first (`permissions.request(PermissionName.CAMERA)`). */
export function CameraPreview(props: CameraPreviewProps) {
  const view = useRef<CameraView>(null);
  useImperativeHandle(
    props.ref,
    () => ({
      takePicture: async (options = {}) => {
        if (!view.current) throw new Error('Camera not ready');
        const { uri, width, height, base64 } = await view.current.takePictureAsync({
          quality: options.quality,
          // By default, browsers would make much larger files.
          imageType: 'jpg',
          base64: options.includeBase64,
          shutterSound: options.hasShutterSound ?? false,
        });
        return { uri, width, height, base64 };
      },
    }),
    [],
  );
  const { codeTypes = [], onCode, onDeviceOrientation } = props;
  const [canReadCodes, setCanReadCodes] = useState(false);
  const wantsCodes = codeTypes.length > 0;
  const fail = useEffectEvent(({ message }: Error) => props.onError?.({ message }));
  useEffect(() => {
    if (wantsCodes) prepareCodeDetector().then(() => setCanReadCodes(true), fail);
  }, [wantsCodes]);
  return (
    <CameraView
      ref={view}
      style={props.style}
      facing={props.facing ?? 'back'}
      flash={props.flash ?? 'off'}
      enableTorch={props.isTorchOn ?? false}
      pictureSize={props.pictureSize}
      animateShutter={props.isShutterShown}
      // Not a mistake: in this package, "off" means continuous focusing.
      autofocus={props.isFocusContinuous === false ? 'on' : 'off'}
      mute
      barcodeScannerSettings={{ barcodeTypes: codeTypes as BarcodeType[] }}
      onBarcodeScanned={wantsCodes && canReadCodes ? ({ type, data }) => onCode?.({ type, data }) : undefined}
      onCameraReady={props.onReady}
      onMountError={props.onError}
      responsiveOrientationWhenOrientationLocked={Boolean(onDeviceOrientation)}
      onResponsiveOrientationChanged={({ orientation }) => onDeviceOrientation?.(orientation)}
    />
  );
}

/** The texts of the QR codes in a picture; rejects when the picture cannot be read. */
export async function readCodesFromPicture(uri: string): Promise<string[]> {
  await prepareCodeDetector();
  const codes = await Camera.scanFromURLAsync(await files.displayUrl(uri), ['qr']);
  return codes.map(({ data }) => data);
}
