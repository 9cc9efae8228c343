import type { Ref } from 'react';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppModalBox, type ModalBoxHandle, type ModalBoxProps } from '../../ui/dialogs/AppModalBox';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { ResumableFileUploadedView, type ResumableFileUploadedViewProps } from './ResumableFileUploadedView';

export interface UploadSheetProps extends ResumableFileUploadedViewProps {
  ref?: Ref<ModalBoxHandle>;
  /** How the sheet looks and closes. Without it, only the buttons of the uploader close the sheet. */
  box?: Omit<ModalBoxProps, 'ref' | 'children' | 'position'>;
}

/** The uploader in a bottom sheet. An upload may take minutes, so other screens can open meanwhile. */
export function UploadSheet({ ref, box, ...upload }: UploadSheetProps) {
  return (
    <AppModalBox
      ref={ref}
      staysOverNextScreen
      backdropOpacity={0.3}
      {...box}
      position="bottom"
      style={[styles.box, box?.style]}
    >
      {/* On iPhones, the icons still stand on the page around the sheet. */}
      {PlatformHelper.isAndroid() && (
        <StatusBarConfiguration androidBgColor={CurrentTheme.Theme.PRIMARYCOLOR} />
      )}
      <ResumableFileUploadedView {...upload} />
    </AppModalBox>
  );
}

const styles = AppStyleSheet.create({
  box: {
    justifyContent: 'flex-end',
    maxWidth: 500,
    paddingBottom: 0,
    backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR,
  },
});
