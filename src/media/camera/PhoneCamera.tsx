import { useRef, useState } from 'react';
import { nameOf } from '../../platform/filePaths';
import { files } from '../../platform/files';
import { type MediaOptions, type PickedFile, scaleToFit } from '../../platform/pickers';
import { Camera, type CameraRef } from './Camera';
import { CameraScreen, type OwnCameraProps } from './CameraScreen';

async function takePhoto(camera: CameraRef | null, options: MediaOptions): Promise<PickedFile> {
  if (!camera) throw new Error('Camera not ready');
  const { uri, width, height } = await camera.takePictureAsync({ quality: options.quality ?? 1 });
  const { size } = await files.info(uri);
  const taken = { uri, width, height, type: 'image/jpeg', fileName: nameOf(uri), fileSize: size };
  const photo = await scaleToFit(taken, options);
  if (options.includeBase64) photo.base64 ??= await files.readBase64(photo.uri);
  return photo;
}

/** Takes one photo within the app. */
export function PhoneCamera({ options, onEnd, onError }: OwnCameraProps) {
  const camera = useRef<CameraRef>(null);
  const [isReady, setReady] = useState(false);
  const [side, setSide] = useState(options.cameraType ?? 'back');
  const isTaken = useRef(false);
  const take = () => {
    if (isTaken.current) return;
    isTaken.current = true;
    takePhoto(camera.current, options).then(onEnd, onError);
  };
  const turn = () => {
    if (!isTaken.current) setSide(side === 'back' ? 'front' : 'back');
  };
  const cancel = () => onEnd(null);
  return (
    <CameraScreen isReady={isReady} onShutter={take} onTurn={turn} onClose={cancel}>
      <Camera
        type={side}
        cameraRef={camera}
        onCameraReady={() => setReady(true)}
        onMountError={onError}
        onClose={cancel}
      />
    </CameraScreen>
  );
}
