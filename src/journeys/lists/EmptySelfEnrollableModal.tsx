import type { Ref } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { SVGView } from '../../ui/pictures/SVGView';

interface EmptySelfEnrollableModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  closeEmptySelfEnrolableJourneyModal: () => void;
}

/** Says that there is no journey to join right now. */
export const EmptySelfEnrollableModal = (props: EmptySelfEnrollableModalProps) => (
  <AppModalBox
    ref={props.forwardedRef}
    swipeToClose
    backdropPressToClose
    backButtonClose
    backdropColor={CurrentTheme.Theme.BLACK}
    style={styles.box}
  >
    <AppImage
      fontIcon
      source={ImageAssets.cancelSVG}
      size={16}
      tintColor={CurrentTheme.Theme.BLACK}
      accessibilityLabel={CurrentLanguage.Language.common.closeText}
      onPress={props.closeEmptySelfEnrolableJourneyModal}
      containerStyle={styles.close}
    />
    <SVGView source={SvgAssets.emptySelfEnrollableJourneyVIEW} width={250} height={160} />
    <AppText style={styles.text}>
      {fillTerms(CurrentLanguage.Language.journey.noSelfEnrollableJourneysMessage)}
    </AppText>
  </AppModalBox>
);

const styles = AppStyleSheet.create({
  box: { alignItems: 'center', width: '90%', maxWidth: 480, minHeight: 300, padding: 20 },
  close: { position: 'absolute', top: 12, end: 12, padding: 6 },
  text: { marginTop: 12, textAlign: 'center', color: CurrentTheme.Theme.TEXTCOLOR },
});
