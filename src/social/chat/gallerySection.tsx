import { useState } from 'react';
import { BuzzPostActionContextTypes } from '../../models/buzz/buzzTypes';
import { buildSettings } from '../../platform/buildSettings';
import { AppButton } from '../../ui/AppButton';
import type { GallerySection } from '../../ui/gallery/GallerySection';
import { AppSharePreviewView } from '../AppSharePreviewView';
import { AudioRecordView } from '../AudioRecordView';
import { AudioView } from '../AudioView';

function ChatPieces() {
  const [isRecording, setRecording] = useState(false);
  const [note, setNote] = useState(`${buildSettings.ASSET_STORE_URL}/media/melody.mp3`);
  return (
    <>
      <AudioView url={note} />
      <AudioView url="" />
      {isRecording ? (
        <AudioRecordView
          isRecording
          stopRecording={(audioFile, send) => {
            setRecording(false);
            if (send) setNote(audioFile);
          }}
        />
      ) : (
        <AppButton buttonNeutral title="Record a voice note" onPress={() => setRecording(true)} />
      )}
      <AppSharePreviewView
        title="Working safely at the turbine"
        description="What to check before you climb, what to wear, and how to call for help from the top."
        thumbnail={`${buildSettings.ASSET_STORE_URL}/covers/turbine-1101.svg`}
        actionContext={BuzzPostActionContextTypes.MODULE}
      />
    </>
  );
}

export const chatPieces: GallerySection = { title: 'Chat', Content: ChatPieces };
