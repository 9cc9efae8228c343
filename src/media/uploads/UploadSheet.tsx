import { type Ref, useState } from 'react';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppModalBox, type ModalBoxHandle, type ModalBoxProps } from '../../ui/dialogs/AppModalBox';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { UploadPanel } from './UploadPanel';
import { type UploadProps, useUpload } from './useUpload';

export interface UploadSheetProps extends UploadProps {
  ref?: Ref<ModalBoxHandle>;
  /** How the sheet looks and closes. Without it, only the buttons of the uploader close the sheet. */
  box?: Omit<ModalBoxProps, 'ref' | 'children' | 'position'>;
}

/**
 * The uploader in a bottom sheet. An upload may take minutes, so other screens can open in the meantime: the
 * sheet disappears with its own screen, and the upload continues.
 */
export function UploadSheet({ ref, box, ...props }: UploadSheetProps) {
  const [isOpen, setOpen] = useState(false);
  const upload = useUpload(props, isOpen);
  return (
    <AppModalBox
      ref={ref}
      staysOverNextScreen
      backdropOpacity={0.3}
      {...box}
      position="bottom"
      style={[styles.box, box?.style]}
      onOpen={() => {
        setOpen(true);
        box?.onOpen?.();
      }}
      onClosed={() => {
        setOpen(false);
        box?.onClosed?.();
      }}
    >
      {/* On iPhones, the status bar's icons are still over the page around the sheet. */}
      {PlatformHelper.isAndroid() && (
        <StatusBarConfiguration androidBgColor={CurrentTheme.Theme.PRIMARYCOLOR} />
      )}
      <UploadPanel upload={upload} />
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
