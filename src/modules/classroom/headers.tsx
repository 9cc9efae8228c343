import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { HeaderActions } from '../../shell/navigation/headers/HeaderActions';
import { HeaderIcon } from '../../shell/navigation/headers/HeaderIcon';
import { ShareIcon } from '../../shell/navigation/headers/ShareIcon';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { ScreenProps } from '../../shell/registry';

function ClassroomActions(props: ScreenProps) {
  const { showBarcodeScanner, onPressBarcodeScanner } = props.route.params ?? {};
  return (
    <HeaderActions>
      <ShareIcon {...props} size={28} isDirected />
      {showBarcodeScanner && (
        <HeaderIcon
          icon={ImageAssets.qrCode}
          label={CurrentLanguage.Language.module.scanQRCode}
          testID="header-scan"
          onPress={onPressBarcodeScanner}
          isDirected
        />
      )}
    </HeaderActions>
  );
}

export const classroomHeader = (props: ScreenProps) => ({
  ...stackHeader({ right: ClassroomActions })(props),
  title: props.route.params?.moduleData?.name ?? '',
});
