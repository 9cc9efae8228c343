import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { PhotoView } from '../../../media/viewers/PhotoView';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { MediaFailure } from '../../../ui/MediaFailure';

export interface QuizImageHandle {
  open(src: string): void;
}

/** A picture of a quiz over the whole screen, to look at closely. A tap closes it. */
export function QuizImageModal({ ref }: { ref: Ref<QuizImageHandle> }) {
  const { width, height } = useWindowDimensions();
  const box = useRef<ModalBoxHandle>(null);
  const [quizImageUrl, setQuizImageUrl] = useState<string | null>(null);
  const [isBroken, setIsBroken] = useState(false);
  useImperativeHandle(
    ref,
    () => ({
      open(src) {
        setIsBroken(false);
        setQuizImageUrl(src);
        box.current?.open();
      },
    }),
    [],
  );
  const close = () => box.current?.close();
  const { fileUpload, common } = CurrentLanguage.Language;
  return (
    <AppModalBox
      ref={box}
      swipeToClose
      backButtonClose
      backdropPressToClose
      backdropColor={CurrentTheme.Theme.BLACK}
      backdropOpacity={0.9}
      style={{
        width,
        height,
        borderRadius: 0,
        backgroundColor: 'transparent',
        elevation: 0,
        shadowOpacity: 0,
      }}
    >
      {quizImageUrl && !isBroken && (
        <PhotoView
          uri={quizImageUrl}
          maximumZoomScale={3}
          onTap={close}
          onOuterTap={close}
          onError={() => setIsBroken(true)}
          accessibilityLabel={common.closeText}
        />
      )}
      {isBroken && <MediaFailure text={fileUpload.unableToLoadImage} onRetry={() => setIsBroken(false)} />}
    </AppModalBox>
  );
}
