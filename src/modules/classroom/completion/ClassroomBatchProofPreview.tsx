import type { Ref } from 'react';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { PhotoView } from '../../../media/viewers/PhotoView';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { AppImage } from '../../../ui/pictures/AppImage';

interface ClassroomBatchProofPreviewProps {
  modalRef: Ref<ModalBoxHandle>;
  imageUrl: string;
  onClose: () => void;
}

/** Shows a proof in full size. */
export const ClassroomBatchProofPreview = ({
  modalRef,
  imageUrl,
  onClose,
}: ClassroomBatchProofPreviewProps) => (
  <AppModalBox ref={modalRef} animationDuration={250} backdropOpacity={0.3} style={styles.box}>
    {imageUrl !== '' && <PhotoView uri={imageUrl} minimumZoomScale={1} maximumZoomScale={10} />}
    <AppImage
      fontIcon
      source={ImageAssets.cancelSVG}
      size={14}
      tintColor={CurrentTheme.Theme.TEXTCOLOR}
      onPress={onClose}
      containerStyle={styles.close}
      accessibilityLabel={CurrentLanguage.Language.common.closeText}
    />
  </AppModalBox>
);

const styles = AppStyleSheet.create({
  box: { width: '90%', height: '50%', overflow: 'hidden' },
  close: {
    position: 'absolute',
    top: 8,
    end: 8,
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: CurrentTheme.Theme.WHITE,
  },
});
